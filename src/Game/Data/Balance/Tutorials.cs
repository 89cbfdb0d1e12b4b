namespace Amberlyn.Data.Balance;

/// <summary>The tutorials of a city, or what all cities share.</summary>
public sealed record TutorialData
{
    public TutorialBaseStateData? MapCommonState { get; init; }

    public TutorialBaseStateData? GameCommonState { get; init; }

    public TutorialBaseStateData? PhotosessionCommonState { get; init; }

    public TutorialBaseStateData? LobbyCommonState { get; init; }

    public IReadOnlyList<TutorialMapStateData> MapStates { get; init; } = [];

    public IReadOnlyList<TutorialGameStateData> GameStates { get; init; } = [];

    public IReadOnlyList<TutorialGameStateData> PhotosessionStates { get; init; } = [];

    public IReadOnlyList<TutorialLobbyStateData> LobbyStates { get; init; } = [];

    /// <summary>A city's step stands before the shared one of the same name.</summary>
    public IReadOnlyDictionary<string, TutorialStepData> Steps { get; init; } = new Dictionary<string, TutorialStepData>();
}

/// <summary>A tutorial and the class that plays it.</summary>
public record TutorialBaseStateData
{
    public string Id { get; init; } = "";

    public string ClassFullName { get; init; } = "";
}

public sealed record TutorialMapStateData : TutorialBaseStateData
{
    public TutorialLevelData LevelData { get; init; } = new();
}

public sealed record TutorialGameStateData : TutorialBaseStateData
{
    public TutorialLevelData LevelData { get; init; } = new();
}

public sealed record TutorialLobbyStateData : TutorialBaseStateData
{
    public string PhotosessionId { get; init; } = "";
}

public sealed record TutorialLevelData
{
    /// <summary>Counted from 1 through the whole city.</summary>
    public int LevelNumber { get; init; }

    public int TierIndex { get; init; }
}

public sealed record TutorialStepData
{
    /// <summary>The object that the step points at, cut out of the dimmed screen.</summary>
    public TutorialPointerData? Pointer { get; init; }

    public IReadOnlyList<TutorialPointerData> Highlighters { get; init; } = [];

    public TutorialBubbleData? Bubble { get; init; }

    public TutorialArrowData? Arrow { get; init; }

    /// <summary>A press anywhere ends the step; otherwise only the object under the pointer can be pressed.</summary>
    public bool Global { get; init; }

    public bool ShowFader { get; init; } = true;
}

public sealed record TutorialPointerData
{
    /// <summary>The target is the object that the tutorial hands over, not <see cref="Identity"/>.</summary>
    public bool AutoIdentity { get; init; }

    /// <summary>Moves the frame away from its target.</summary>
    public Vector2 Position { get; init; }

    public bool SizeByIdentity { get; init; }

    public Vector2 Size { get; init; }

    public Vector2 Padding { get; init; }

    public Vector2 FingerPosition { get; init; }

    public TutorialPointerIdentityData? Identity { get; init; }

    public bool ShowStroke { get; init; }

    /// <summary>The frame of the step before stays as it is.</summary>
    public bool RemainShownStroke { get; init; }

    public bool ShowFinger { get; init; }

    public float FingerDelay { get; init; } = 2;

    public float StrokeDelay { get; init; } = 0.5f;

    public float StrokeAppearDuration { get; init; } = 1;
}

/// <summary>An object of a scene or a window, by the names under which it has registered.</summary>
public sealed record TutorialPointerIdentityData
{
    public string Id { get; init; } = "";

    public string Group { get; init; } = "";

    public int Index { get; init; }

    public bool UseRegex { get; init; }
}

public sealed record TutorialBubbleData
{
    /// <summary>Who speaks; -1: the one who always does.</summary>
    public int NPCIndex { get; init; } = -1;

    public Vector2 Position { get; init; }

    public string Term { get; init; } = "";

    /// <summary>What stands in the text, and the kind of value that replaces it.</summary>
    public IReadOnlyDictionary<string, string> TermParams { get; init; } = new Dictionary<string, string>();
}

public sealed record TutorialArrowData
{
    /// <summary>None: the step's pointer.</summary>
    public TutorialPointerIdentityData? BeginIdentity { get; init; }

    public TutorialPointerIdentityData? EndIdentity { get; init; }

    public Vector2 BeginPosition { get; init; }

    public Vector2 EndPosition { get; init; }
}
