namespace Amberlyn.Data;

/// <summary>Range of values that includes both bounds.</summary>
public record struct Range<T>(T Min, T Max)
    where T : IComparable<T>
{
    public readonly bool IsValid => Min.CompareTo(Max) <= 0;

    public readonly bool ContainsValue(T value) => Min.CompareTo(value) <= 0 && value.CompareTo(Max) <= 0;

    public readonly bool ContainsRange(Range<T> range) =>
        IsValid && range.IsValid && ContainsValue(range.Min) && ContainsValue(range.Max);

    public readonly bool IsInsideRange(Range<T> range) => range.ContainsRange(this);

    public override readonly string ToString() => $"[{Min} - {Max}]";
}
