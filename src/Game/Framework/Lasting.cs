namespace Amberlyn.Framework;

/// <summary>The one instance of a component that stays beside all scenes, made from its template when it is first needed.</summary>
internal sealed class Lasting<T>(string template) where T : Component
{
    private readonly PerGame<T?> _made = new(() => null);

    /// <summary>None before it was needed.</summary>
    public T? Present => _made.Value is { IsAlive: true } made ? made : null;

    /// <summary>None without a template or a kernel.</summary>
    public T? Instance => Present ?? (_made.Value = Make());

    private T? Make()
    {
        if (KernelApplication.Scene is not { } kernel || World.Content.Create(template) is not { } node) return null;
        node.Name = $"~{typeof(T).Name}";
        kernel.Add(node);
        return node.Get<T>();
    }
}
