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

    /// <summary>Returns a random number from a range, both ends included.</summary>
    public static float GetRandom(this (float Min, float Max) range) => World.Chance.Range(range.Min, range.Max);

    /// <summary>Returns a random whole number from a range, without its upper end.</summary>
    public static int GetRandom(this (int Min, int Max) range) => World.Chance.Range(range.Min, range.Max);

    public static string RandomString() => Guid.NewGuid().ToString();
}
