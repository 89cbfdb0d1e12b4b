using System.Globalization;

namespace Amberlyn.Services;

public enum ParameterType { Int, Float, String }

/// <summary>Name and value of one parameter of an analytics event.</summary>
public sealed class AnalyticsParameter
{
    public AnalyticsParameter(string name, int value)
    {
        (Name, Type, IntValue, ObjectValue) = (name, ParameterType.Int, value, value);
        StringValue = value.ToString(CultureInfo.InvariantCulture);
    }

    public AnalyticsParameter(string name, float value)
    {
        (Name, Type, FloatValue, ObjectValue) = (name, ParameterType.Float, value, value);
        StringValue = value.ToString(CultureInfo.InvariantCulture);
    }

    public AnalyticsParameter(string name, string? value) =>
        (Name, Type, StringValue, ObjectValue) = (name, ParameterType.String, value, value);

    public string Name { get; }

    public ParameterType Type { get; }

    public int IntValue { get; }

    public float FloatValue { get; }

    public string? StringValue { get; }

    /// <summary>The value as <see cref="int"/>, <see cref="float"/> or <see cref="string"/>, depending on <see cref="Type"/>.</summary>
    public object? ObjectValue { get; }
}
