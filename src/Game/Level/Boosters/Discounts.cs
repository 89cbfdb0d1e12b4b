namespace Amberlyn.Level.Boosters;

public static class Discounts
{
    /// <summary>What is left to pay, in whole gems; a half goes to the even neighbour.</summary>
    public static int Apply(int price, int percent) => percent < 1 ? price : (int)MathF.Round(price - percent / 100f * price);
}
