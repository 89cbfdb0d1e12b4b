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
        // If Chance.Value was 1, the loop above did not run: take the last index with a weight above 0.
        return sum > 0 && index == weights.Count ? weights.ToList().FindLastIndex(weight => weight > 0) : index;
    }

    public static string RandomString() => Guid.NewGuid().ToString();
}
