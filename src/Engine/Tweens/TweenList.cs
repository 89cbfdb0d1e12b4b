namespace Amberlyn.Engine;

/// <summary>All tweens and timed calls of the game, in order of creation.</summary>
internal sealed class TweenList
{
    private readonly List<Tween> _tweens = [];

    public int Count => _tweens.Count;

    public void Add(Tween tween) => _tweens.Add(tween);

    /// <summary>It plays as a part of a sequence from now on.</summary>
    public void Remove(Tween tween) => _tweens.Remove(tween);

    public void Step()
    {
        var count = _tweens.Count;
        for (var i = 0; i < count && i < _tweens.Count; i++)
            if (_tweens[i].IsAlive) _tweens[i].Step(World.Clock);
        _tweens.RemoveAll(static tween => !tween.IsAlive);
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
        foreach (var tween in _tweens)
            if (tween.IsAlive && tween.Animates(node)) tween.Kill();
    }
}
