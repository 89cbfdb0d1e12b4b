using System.Reflection;

namespace Amberlyn.Framework;

/// <summary>The static method makes the node tree that the catalogue answers under this path.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}

/// <summary>The static method opens the window of this name with something in it, to look at without playing up to it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleAttribute(string formName) : Attribute
{
    public string FormName { get; } = formName;
}

public static class Templates
{
    private const BindingFlags Methods = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Hands every method marked with <see cref="TemplateAttribute"/> to the catalogue.</summary>
    public static void Register(Assembly assembly)
    {
        foreach (var method in MethodsOf(assembly))
            foreach (var template in method.GetCustomAttributes<TemplateAttribute>())
                World.Content.Add(template.Path, method.CreateDelegate<Func<Node>>());
    }

    /// <summary>Opens a window by its name, filled by its <see cref="SampleAttribute"/> if it has one.</summary>
    public static void OpenSample(Assembly assembly, string formName)
    {
        var sample = MethodsOf(assembly).FirstOrDefault(method => method.GetCustomAttribute<SampleAttribute>()?.FormName == formName);
        if (sample is not null) sample.Invoke(null, []);
        else UIManager.CreateForm(formName)?.Open();
    }

    private static IEnumerable<MethodInfo> MethodsOf(Assembly assembly) => assembly.GetTypes().SelectMany(type => type.GetMethods(Methods));
}
