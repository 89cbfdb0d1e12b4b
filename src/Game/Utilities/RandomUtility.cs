namespace Amberlyn.Utilities;

public static class RandomUtility
{
    /// <summary>An index, each as likely as its weight is heavy. The number of weights when none weighs anything.</summary>
    public static int ChanceOfRandom(IReadOnlyList<int> weights)
    {
        var sum = weights.Sum();
        var threshold = (double)(World.Chance.Value * sum);
        var index = weights.Count;
        while (sum > threshold) sum -= weights[--index];
        // The highest draw of all falls behind the last element.
        return sum > 0 && index == weights.Count ? weights.ToList().FindLastIndex(weight => weight > 0) : index;
    }

    public static string RandomString() => Guid.NewGuid().ToString();
}
