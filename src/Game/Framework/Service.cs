namespace Amberlyn.Framework;

/// <summary>A plain object behind an interface that the <see cref="Locator"/> makes, wakes, resets and ends.</summary>
public interface IService
{
    /// <summary>Once, when the service is first asked for.</summary>
    void Awake() { }

    /// <summary>At every change of scene.</summary>
    void Reset() { }

    void Destroy() { }
}

/// <summary>A service that lives for one scene: ended and forgotten at the change of scene.</summary>
public interface IDisposableService : IService;

/// <summary>Registers the class under the named interface at the start of the game.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class RegisterSingletonAttribute(Type abstractType) : Attribute
{
    public Type AbstractType { get; } = abstractType;
}

/// <summary>The locator fills this private static field with the service of the field's type.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StaticInjectAttribute : Attribute;
