namespace Amberlyn.Engine;

/// <summary>All tweens and timed calls of the game, in order of creation.</summary>
internal sealed class TweenList
{
    private readonly List<Tween> _tweens = [];

    public int Count => _tweens.Count;

    public void Add(Tween tween) => _tweens.Add(tween);

    public void Step()
    {
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
            if (IsOwn(_tweens[i])) _tweens[i].Step(World.Clock);
        _tweens.RemoveAll(static tween => !IsOwn(tween));
    }

    public bool Any(object key)
    {
        foreach (var tween in _tweens)
            if (tween.Answers(key)) return true;
        return false;
    }

    public void ForEach(object key, Action<Tween> call)
    {
        foreach (var tween in _tweens.ToArray())
            if (tween.Answers(key)) call(tween);
    }

    public void KillBelow(Node node)
    {
        foreach (var tween in _tweens) tween.KillBelow(node);
    }

    /// <summary>Returns true for a tween that plays by itself. Those in a sequence are played by the sequence.</summary>
    private static bool IsOwn(Tween tween) => tween.IsAlive && tween.Whole is null;
}
