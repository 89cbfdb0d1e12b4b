using System.Reflection;

namespace Amberlyn.Framework;

/// <summary>The static method makes the node tree that the catalogue answers under this path.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}

public static class Templates
{
    private const BindingFlags Methods = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Hands every method marked with <see cref="TemplateAttribute"/> to the catalogue.</summary>
    public static void Register(Assembly assembly)
    {
        foreach (var method in assembly.GetTypes().SelectMany(type => type.GetMethods(Methods)))
            foreach (var template in method.GetCustomAttributes<TemplateAttribute>())
                World.Content.Add(template.Path, method.CreateDelegate<Func<Node>>());
    }
}
