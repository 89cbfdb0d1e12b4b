namespace Amberlyn.CityMap.Scenery;

/// <summary>Lets clouds drift over the map in two layers. They leave the view at one side and come back at the other.</summary>
public sealed class CloudsView : Component
{
    /// <summary>Distance from the middle, in units, at which clouds change to the other side.</summary>
    private const float Reach = 30;

    private readonly List<(Node Node, float Speed)> _clouds = [];

    /// <param name="Pictures">Keys of the pictures, used in turn.</param>
    /// <param name="CountMinMax">Number of clouds; the maximum is excluded.</param>
    /// <param name="SpeedMinMax">Units per second.</param>
    public sealed record CloudsData(IReadOnlyList<string> Pictures, (int Min, int Max) CountMinMax, (float Min, float Max) SpeedMinMax,
        (float Min, float Max) HeightMinMax, float Scale, int Order);

    public required CloudsData BackCloudsData { get; init; }

    public required CloudsData ForeCloudsData { get; init; }

    protected override void OnStart()
    {
        CreateClouds(BackCloudsData);
        CreateClouds(ForeCloudsData);
    }

    protected override void OnLateUpdate()
    {
        foreach (var (cloud, speed) in _clouds)
        {
            var x = cloud.Position.X + World.Clock.Delta * speed;
            cloud.Position = cloud.Position with { X = x > Reach ? x - 2 * Reach : x };
        }
    }

    private void CreateClouds(CloudsData data)
    {
        var count = data.CountMinMax.GetRandom();
        for (var i = 0; i < count; i++)
        {
            var cloud = new Node("Cloud")
            {
                Position = new Vector2(World.Chance.Range(-Reach, Reach), data.HeightMinMax.GetRandom()),
                Scale = new Vector2(data.Scale),
            }.With(new Picture(data.Pictures[i % data.Pictures.Count]) { Order = data.Order });
            Node.Add(cloud);
            _clouds.Add((cloud, data.SpeedMinMax.GetRandom()));
        }
    }
}
