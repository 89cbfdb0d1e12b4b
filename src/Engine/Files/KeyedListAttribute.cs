namespace Amberlyn.Engine;

/// <summary>
/// A map that the data keep as a list of pairs, each an object with one member for the key and one for the value. Two more names
/// say the same of the maps that are its values.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class KeyedListAttribute(params string[] names) : Attribute
{
    public string[] Names { get; } = names;
}
