using System.Security.Cryptography;

namespace Amberlyn.Tests.Utilities;

public sealed class UtilityTests : IDisposable
{
    private readonly TestWorld _world = new();

    [Fact]
    public void TimestampsConvertBothWays()
    {
        var date = new DateTimeOffset(2026, 3, 1, 8, 30, 0, 250, TimeSpan.FromHours(2));
        Assert.Equal(date.ToUniversalTime(), DateTimeUtility.FromUnixTimestamp(DateTimeUtility.ToUnixTimestamp(date, floorToInt: false)));
        Assert.Equal(1, DateTimeUtility.ToUnixTimestamp(DateTimeOffset.UnixEpoch.AddSeconds(1.9)));
        Assert.Equal("9999-12-31T23:59:59", DateTimeUtility.FromUnixTimestamp(DateTimeUtility.Eternity).ToString("s"));
    }

    [Fact]
    public void WeightedChoicesNeverPickAWeightOfZero()
    {
        var drawn = new int[4];
        for (var i = 0; i < 4000; i++) drawn[RandomUtility.ChanceOfRandom([3, 0, 1, 0])]++;
        Assert.Equal([0, 0], [drawn[1], drawn[3]]);
        Assert.InRange(drawn[0], 2850, 3150);
        Assert.Equal(0, RandomUtility.ChanceOfRandom([]));
        Assert.Equal(2, RandomUtility.ChanceOfRandom([0, 0]));
    }

    [Fact]
    public void EncryptedTextIsRestoredAndDamagedDataThrows()
    {
        const string key = "0123456789abcdef01234567", text = "{\"Name\": \"Zoë\"}";
        var cipher = CryptoUtility.Encrypt(text, key);
        Assert.Equal(text, CryptoUtility.Decrypt(cipher, key));
        Assert.Equal(8, CryptoUtility.Encrypt("", key).Length);
        Assert.Throws<CryptographicException>(() => CryptoUtility.Decrypt(cipher[..^1], key));
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", "".GetMD5Hash());
    }

    [Theory]
    [InlineData("{0} left", null, "3 left")]
    [InlineData("{1} left", "few left", "few left")]
    [InlineData("{0 left", "", "{0 left")]
    public void BrokenPlaceholdersStillShowAText(string format, string? fallback, string shown) =>
        Assert.Equal(shown, StringUtility.SafeFormat(format, 3, fallback));

    [Fact]
    public void RandomElementsComeFromDifferentPlaces()
    {
        Assert.Equal(["a", "a", "b", null], new[] { "a", "b", "a" }.GetRandoms(4).OrderBy(item => item ?? "z"));
        Assert.Null(new Dictionary<string, string>().GetRandomKey());
        Assert.Equal("b", new Dictionary<string, string> { ["a"] = "b" }.GetRandomValue());
    }

    [Fact]
    public void SearchesEndAtTheFirstHit()
    {
        var asked = new List<int>();
        new[,] { { 1, 2 }, { 3, 4 } }.Flatten().ForEachOrBreak(number =>
        {
            asked.Add(number);
            return number == 3;
        });
        Assert.Equal([1, 2, 3], asked);
        var entries = new Dictionary<string, int> { ["a"] = 1 };
        Assert.Equal((true, false, false), (entries.ContainsKeys(["b", "a", "c"]), entries.ContainsKeys(["b"]), entries.ContainsKeys([])));
    }

    public void Dispose() => _world.Dispose();
}
