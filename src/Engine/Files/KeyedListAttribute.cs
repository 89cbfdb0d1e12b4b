namespace Amberlyn.Engine;

/// <summary>
/// Marks a map that is stored as a list of objects, one for each entry. Two names say which of their fields are key and value. If the values are such
/// maps, too, two more names follow for these.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class KeyedListAttribute(params string[] names) : Attribute
{
    public string[] Names { get; } = names;
}
