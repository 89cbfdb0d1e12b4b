namespace Amberlyn.Services;

/// <summary>Sells products for real money.</summary>
public interface IIAPService : IService
{
    /// <summary>The store has told its products.</summary>
    bool Initialized { get; }

    /// <summary>Opens the store; nobody waits for it.</summary>
    void Init();
}
