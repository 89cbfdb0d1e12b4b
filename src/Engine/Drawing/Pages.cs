namespace Amberlyn.Engine;

/// <summary>
/// Keeps the recently drawn sprites on texture pages. The pages are cleared for each scene, and when unused sprites fill them: the fewer pages a
/// frame needs, the fewer draw calls.
/// </summary>
internal sealed class Pages
{
    /// <summary>Pages are cleared only if the shown sprites would fill less than this share of them, so that there is room for new ones.</summary>
    private const float MaxShownShare = 0.6f;

    private const float AlmostFull = 0.85f;

    /// <summary>
    /// Total area of new sprites, in pixels, that must be added before pages are cleared again. Without this limit the same pictures could be
    /// uploaded in every frame.
    /// </summary>
    private const int MinAdded = TexturePage.Size * TexturePage.Size / 4;

    /// <summary>Scale above which one page cannot hold everything that is shown, in window pixels per design pixel.</summary>
    private const float Sharp = 1.2f;

    private static readonly PerGame<Pages> Present = new(static () => new Pages());

    private readonly List<TexturePage> _all = [new TexturePage()];
    private readonly List<Sprite> _placed = [];
    private int _used = 1, _lastCount, _lastFrame;

    /// <summary>Number of sprites that were placed in the first frame after the pages were cleared; 0 until that frame has ended.</summary>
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

    /// <summary>Clears the pages if unused sprites fill them. Called before each frame.</summary>
    public static void Step()
    {
        var now = Present.Value;
        if (now._first == 0) now._first = now._placed.Count;
        if (now._placed.Count != now._lastCount && now.CanSpare()) now.Clear();
        (now._lastCount, now._lastFrame) = (now._placed.Count, World.Clock.Frame);
    }

    /// <summary>Clears all pages for the next scene, and removes pages that the previous scene did not need.</summary>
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

    public static void End()
    {
        foreach (var page in Present.Value._all) page.Texture?.Dispose();
    }

    /// <summary>
    /// Returns whether a sprite must not be placed on the first page. At a high resolution, large pictures such as rooms go to other pages. The
    /// smaller ones then fit on the first page together, which saves draw calls.
    /// </summary>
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
        return added >= MinAdded && shown < MaxShownShare * pages * TexturePage.Size * TexturePage.Size;
    }

    private void Clear()
    {
        foreach (var page in _all) page.Clear();
        _placed.Clear();
        (_used, _first) = (1, 0);
    }
}
