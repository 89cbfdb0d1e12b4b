namespace Amberlyn.Utilities;

public static class RandomUtility
{
    /// <summary>Returns a random index; an index with a higher weight is more likely. Returns the number of weights if all of them are 0.</summary>
    public static int ChanceOfRandom(IReadOnlyList<int> weights)
    {
        var sum = weights.Sum();
        var threshold = (double)(World.Chance.Value * sum);
        var index = weights.Count;
        while (sum > threshold) sum -= weights[--index];
        // If Chance.Value is 1, the loop never runs, so take the last index that has a weight.
        return sum > 0 && index == weights.Count ? weights.ToList().FindLastIndex(weight => weight > 0) : index;
    }

    public static string RandomString() => Guid.NewGuid().ToString();
}
