namespace Amberlyn.Tests.Progress;

public sealed class CareerTests
{
    [Fact]
    public void EveryLevelOfEveryCityCanBeWon()
    {
        using var career = new Career(seed: 1);
        for (var visits = 0; career.WonTiers < career.AllTiers; visits++)
        {
            Assert.InRange(visits, 0, 2 * career.AllTiers);
            career.PlayOneVisit();
        }
        career.CheckDeliveriesInAllCities();
    }
}
