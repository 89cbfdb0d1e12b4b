namespace Amberlyn.Engine;

/// <summary>Finds room for rectangles on a square page. Each is placed as far up as possible, but below all earlier ones in its columns.</summary>
internal sealed class Skyline(int size)
{
    // Lower edge of the taken area, as steps from left to right. Each step ends at the X of the next one.
    private readonly List<(int X, int Y)> _steps = [(0, 0)];

    public (int X, int Y)? Place(int width, int height)
    {
        int best = -1, bestY = size - height + 1;
        for (var i = 0; i < _steps.Count && _steps[i].X + width <= size; i++)
        {
            var y = 0;
            for (var k = i; k < _steps.Count && _steps[k].X < _steps[i].X + width; k++) y = Math.Max(y, _steps[k].Y);
            if (y < bestY) (best, bestY) = (i, y);
        }
        if (best < 0) return null;
        var x = _steps[best].X;
        var (end, after) = (best, 0);
        for (; end < _steps.Count && _steps[end].X < x + width; end++) after = _steps[end].Y;
        _steps.RemoveRange(best, end - best);
        _steps.Insert(best, (x, bestY + height));
        if (x + width < size && (best + 1 == _steps.Count || _steps[best + 1].X > x + width)) _steps.Insert(best + 1, (x + width, after));
        return (x, bestY);
    }
}
