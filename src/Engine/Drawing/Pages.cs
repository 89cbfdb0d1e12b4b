namespace Amberlyn.Engine;

/// <summary>
/// The texture pages with all that was drawn of late. They begin empty in every scene, and again when they are full of what is no longer
/// shown: a frame changes pages as seldom as can be.
/// </summary>
internal sealed class Pages
{
    /// <summary>What is shown must fit this well before pages are emptied for it.</summary>
    private const float Ease = 0.6f;

    private const float AlmostFull = 0.85f;

    /// <summary>Pixels that must have been added before pages are emptied again: otherwise the same pictures would be sent in every frame.</summary>
    private const int MinAdded = TexturePage.Size * TexturePage.Size / 4;

    /// <summary>Windows so sharp show more than one page can hold.</summary>
    private const float Sharp = 1.2f;

    private static readonly PerGame<Pages> Present = new(static () => new Pages());

    private readonly List<TexturePage> _all = [new TexturePage()];
    private readonly List<Sprite> _placed = [];
    private int _used = 1, _looked, _lastFrame;

    /// <summary>Number of sprites that the first frame after an emptying has placed; 0 before that frame.</summary>
    private int _first;

    public static TexturePage First => Present.Value._all[0];

    public static (TexturePage Page, Box Texture) Place(Sprite sprite)
    {
        var now = Present.Value;
        now._placed.Add(sprite);
        for (var i = StandsApart(sprite) ? 1 : 0; ; i++)
        {
            while (i >= now._all.Count) now._all.Add(new TexturePage());
            if (now._all[i].Add(sprite) is not { } texture) continue;
            now._used = Math.Max(now._used, i + 1);
            return (now._all[i], texture);
        }
    }

    /// <summary>Before each frame.</summary>
    public static void Step()
    {
        var now = Present.Value;
        if (now._first == 0) now._first = now._placed.Count;
        if (now._placed.Count != now._looked && now.CanSpare()) now.Clear();
        (now._looked, now._lastFrame) = (now._placed.Count, World.Clock.Frame);
    }

    /// <summary>Another scene comes; pages that this one did not need go.</summary>
    public static void Renew()
    {
        var now = Present.Value;
        for (var i = now._all.Count - 1; i >= now._used; i--)
        {
            now._all[i].Texture?.Dispose();
            now._all.RemoveAt(i);
        }
        now.Clear();
    }

    /// <summary>The game ends.</summary>
    public static void End()
    {
        foreach (var page in Present.Value._all) page.Texture?.Dispose();
    }

    /// <summary>On such windows rooms and streets leave the first page to what is drawn in between: each change of page is a draw call.</summary>
    private static bool StandsApart(Sprite sprite) =>
        World.Screen.Sharpness > Sharp && sprite.Width * sprite.Height > TexturePage.Size * TexturePage.Size / 24;

    private bool CanSpare()
    {
        var pages = _all[_used - 1].Filled > AlmostFull ? _used : _used - 1;
        if (pages == 0) return false;
        long shown = 0, added = 0;
        for (var i = 0; i < _placed.Count; i++)
        {
            var area = _placed[i].Width * _placed[i].Height;
            if (_placed[i].LastShown >= _lastFrame) shown += area;
            if (i >= _first) added += area;
        }
        return added >= MinAdded && shown < Ease * pages * TexturePage.Size * TexturePage.Size;
    }

    private void Clear()
    {
        foreach (var page in _all) page.Clear();
        _placed.Clear();
        (_used, _first) = (1, 0);
    }
}
