namespace Amberlyn.Services;

/// <summary>Will turn the game's messages into events for <see cref="IAnalytics"/>; none are sent yet.</summary>
public sealed class SharedAnalyticsHandler : IDisposable
{
    public void Dispose() { }
}
