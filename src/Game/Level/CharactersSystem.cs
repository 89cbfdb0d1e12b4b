namespace Amberlyn.Level;

/// <summary>The stream of customers into the running level.</summary>
public sealed class CharactersSystem : IDisposableService
{
    public bool IsStarted { get; private set; }

    public void StopCharacters() => IsStarted = false;
}
