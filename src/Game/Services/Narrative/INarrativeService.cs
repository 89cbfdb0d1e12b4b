namespace Amberlyn.Services.Narrative;

/// <summary>Tells the story: one dialogue at a time, each once.</summary>
public interface INarrativeService : IService
{
    bool IsContextNarrativeEventExists(string eventName);

    /// <summary>Makes a scene ready for dialogues.</summary>
    void InitializeNarrative();

    /// <summary>Begins the dialogue that is due, if any.</summary>
    void StartNarrative();

    void SendEvent(string fsmEventName);

    /// <summary>Remembers that the running dialogue has been heard.</summary>
    bool TryCompleteCurrentNarrative();

    bool TryGetNarrative(out int episode, out int dialog);
}
