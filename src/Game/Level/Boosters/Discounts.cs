namespace Amberlyn.Level.Boosters;

public static class Discounts
{
    /// <summary>Returns the reduced price in whole gems. Half a gem is rounded to an even number: 2.5 becomes 2, and 3.5 becomes 4.</summary>
    public static int Apply(int price, int percent) => percent < 1 ? price : (int)MathF.Round(price - percent / 100f * price);
}
