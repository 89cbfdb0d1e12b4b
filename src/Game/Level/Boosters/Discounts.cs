namespace Amberlyn.Level.Boosters;

public static class Discounts
{
    /// <summary>Returns the reduced price in whole gems. A half is rounded to the nearest even number.</summary>
    public static int Apply(int price, int percent) => percent < 1 ? price : (int)MathF.Round(price - percent / 100f * price);
}
