using Amberlyn.Data.Balance;
using Amberlyn.Data.Progress;
using Amberlyn.Level;

namespace Amberlyn.Tests.Level;

public sealed class OrderValidatorTests : IDisposable
{
    private static readonly Dictionary<string, OrderData> Orders = new()
    {
        ["D1"] = Order([["dress"]]),
        ["D2"] = Order([["dress"], ["belt", "bag"]]),
        ["D3"] = Order([["skirt", "top"], ["coat"]], "scarf"),
    };

    private readonly SavedGame _game = new();

    public OrderValidatorTests() => TestGame.Replace(StandIn.For<ILevelDataProvider>(("GetDeclaredOrders", _ => Orders),
        ("GetOrderData", arguments => Orders[(string)arguments[1]!])));

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("", "dress", true)]
    [InlineData("dress", "bag", true)]
    [InlineData("dress belt bag", "hat", false)]
    [InlineData("top", "skirt", true)]
    [InlineData("skirt", "coat", false)]
    [InlineData("skirt top", "scarf", true)]
    [InlineData("skirt top scarf", "hat", true)]
    public void PilesAcceptOnlyProductsThatLeadToAnOrder(string pile, string product, bool fits) =>
        Assert.Equal(fits, OrderValidator.CanConsume(Pile(pile), product));

    [Theory]
    [InlineData("dress", "D1")]
    [InlineData("dress bag", "")]
    [InlineData("dress bag belt", "D2")]
    [InlineData("skirt top", "")]
    [InlineData("top skirt coat", "D3")]
    [InlineData("skirt top scarf", "scarf")]
    public void PilesAreTheFirstOrderThatTheyMatch(string pile, string order) => Assert.Equal(order, OrderValidator.GetOrderId(Pile(pile)));

    [Fact]
    public void PlainOrdersNeedTheExactSequenceOfProducts()
    {
        Assert.Equal("D2", GameUtility.GetOrderIdFromProducts(["dress", "belt", "bag"]));
        Assert.True(GameUtility.IsProductsAllowed(["skirt", "top"], "coat"));
        Assert.False(GameUtility.IsProductsAllowed(["dress", "bag"], "belt"));
    }

    private static string[] Pile(string products) => products.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <param name="finish">Products that can replace the last layer: any one of them completes the order.</param>
    private static OrderData Order(string[][] layers, params string[] finish) => new()
    {
        Layers = [.. layers.Select((products, i) => new OrderLayerData { Products = products, AdditionalProducts = i == layers.Length - 1 ? finish : [] })],
    };
}
