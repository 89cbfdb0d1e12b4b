namespace Amberlyn.Engine;

/// <summary>
/// Marks a map that is stored as a list of objects, one for each entry. The first two names are the fields that hold key and value. If the values are
/// such maps, too, the next two names are the fields of their entries.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class KeyedListAttribute(params string[] names) : Attribute
{
    public string[] Names { get; } = names;
}
