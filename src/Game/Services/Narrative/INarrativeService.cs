namespace Amberlyn.Services.Narrative;

/// <summary>Plays the dialogues of the story, one at a time and each only once.</summary>
public interface INarrativeService : IService
{
    bool IsContextNarrativeEventExists(string eventName);

    /// <summary>Forgets the dialogues of the previous scene. Called when the map or a photo session begins.</summary>
    void InitializeNarrative();

    /// <summary>Starts the dialogue that is due. If there is none, publishes a <see cref="CloseNarrativeMessage"/> at once.</summary>
    void StartNarrative();

    void SendEvent(string fsmEventName);

    /// <summary>Saves that the current dialogue has been played. Returns false if there is none, or if that was saved before.</summary>
    bool TryCompleteCurrentNarrative();

    bool TryGetNarrative(out int episode, out int dialog);
}
