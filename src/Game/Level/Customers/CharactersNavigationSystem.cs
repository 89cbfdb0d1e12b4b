namespace Amberlyn.Level.Customers;

/// <summary>Knows the ways through the shop.</summary>
public sealed class CharactersNavigationSystem : IDisposableService
{
    public void Init() { }
}
