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

    /// <summary>Windows so sharp show more than one page can hold.</summary>
    private const float Sharp = 1.2f;

    private static readonly PerGame<Pages> Present = new(static () => new Pages());

    private readonly List<TexturePage> _all = [new TexturePage()];
    private readonly List<Sprite> _placed = [];
    private int _used = 1, _looked, _lastFrame;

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
        var area = 0L;
        foreach (var sprite in _placed)
            if (sprite.LastShown >= _lastFrame) area += sprite.Width * sprite.Height;
        return area < Ease * pages * TexturePage.Size * TexturePage.Size;
    }

    private void Clear()
    {
        foreach (var page in _all) page.Clear();
        _placed.Clear();
        _used = 1;
    }
}
