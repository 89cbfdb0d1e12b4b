using System.Text.Json;
using SkiaSharp;

namespace Amberlyn.Tests.Figures;

/// <summary>Checks all files in content/Figures and content/Particles.</summary>
public sealed class FigureContentTests
{
    public static TheoryData<string> Figures => [.. Names("Figures").Where(name => name is not ("People" or "Avatars" or "Colours"))];

    public static TheoryData<string> Recipes => [.. Names("Particles")];

    [Theory]
    [MemberData(nameof(Figures))]
    public void ClipsUseOnlyBonesAndSlotsOfTheirFigure(string name)
    {
        using var world = new TestWorld();
        var file = FigureFile.Read(name);
        var kind = FigureKind.Get(name);
        var costume = new Costume(kind, false, [.. kind.People.Keys.Take(1)]);
        foreach (var (clip, data) in file.Clips)
        {
            foreach (var (channel, time, value, _) in data.Values())
            {
                var known = value.ValueKind == JsonValueKind.String ? costume.Skeleton.LookOf(channel) : costume.Skeleton.ChannelOf(channel);
                Assert.True(known >= 0, $"{name}, {clip} at {time}: nothing is called '{channel}'");
                Assert.True(time <= data.Length, $"{name}, {clip}: a key at {time} lies behind the end");
            }
        }
        Problems.None(world.Errors);
    }

    [Theory]
    [MemberData(nameof(Figures))]
    public void EverybodyAndEverySkinCanBeDrawn(string name)
    {
        using var world = new TestWorld();
        var kind = FigureKind.Get(name);
        var looks = kind.Skins.Keys.Select(skin => new[] { skin })
            .Concat(kind.People.SelectMany(person => person.Value.Outfits.Select((_, outfit) => new[] { person.Key, $"{person.Key}/{outfit}" })));
        foreach (var skins in looks.DefaultIfEmpty([]))
        {
            foreach (var back in new[] { false, true })
            {
                if (back && kind.Picture(kind.Body, back: true) is null) continue;
                var costume = new Costume(kind, back, skins);
                Assert.True(costume.Slots.Sum(pieces => pieces.Length) >= skins.Length, $"{name}: {string.Join(' ', skins)} shows nothing");
            }
        }
        var parts = kind.Skins.Values.Concat(kind.People.Values.Select(person => person.Parts)).Concat(kind.People.Values.SelectMany(person => person.Outfits));
        foreach (var part in parts.SelectMany(names => names))
            Assert.True(kind.People.ContainsKey(part) || kind.Skins.ContainsKey(part) || kind.Picture(part.Split(':')[0]) is not null, $"{name}: no picture of '{part}'");
        Problems.None(world.Errors);
    }

    [Theory]
    [InlineData("Idle_1", false)]
    [InlineData("Walk", false)]
    [InlineData("Walk", true)]
    public void NobodyFallsApart(string clip, bool back)
    {
        using var world = new TestWorld();
        World.Screen.Resize(640, 360);
        var scene = Scenes.Create("Test");
        foreach (var name in Figure.PeopleOf("Customer"))
        {
            var person = new Figure("Customer") { Back = back };
            person.SetSkins(name, name + "/0");
            person.Play(clip, loop: true);
            scene.Add(new Node(name).With(person));
            world.Run(0.4);
            using var shot = Shot.Take();
            Assert.Equal((name, 1), (name, CountParts(shot)));
            person.Node.Active = false;
        }
    }

    [Theory]
    [MemberData(nameof(Recipes))]
    public void ParticlesAppearAndEnd(string recipe)
    {
        using var world = new TestWorld();
        var particles = new Particles(recipe);
        // Begin with a scale of 0: the game lets many nodes with particles grow from there.
        var node = new Node(recipe) { Scale = Vector2.Zero }.With(particles);
        Scenes.Create("Test").Add(node);
        world.Run(0.3);
        Painter.Paint();
        node.Scale = Vector2.One;
        Assert.NotEmpty(Painter.Paint().Calls);
        if (float.IsPositiveInfinity(particles.Duration))
        {
            world.Run(10);
            Assert.True(particles.IsPlaying);
            particles.Stop();
            world.Run(5);
        }
        else
        {
            world.Run(particles.Duration);
        }
        Assert.False(particles.IsPlaying);
        Problems.None(world.Errors);
    }

    /// <summary>Counts the separate shapes in a picture. The first pixel has the colour of the background.</summary>
    private static int CountParts(SKBitmap picture)
    {
        var pixels = picture.Pixels;
        var (ground, open, count) = (pixels[0], new Stack<int>(), 0);
        for (var i = 0; i < pixels.Length; i++)
        {
            if (pixels[i] == ground) continue;
            count++;
            Visit(i);
            while (open.TryPop(out var pixel))
                foreach (var step in (ReadOnlySpan<int>)[1, -1, picture.Width, -picture.Width]) Visit(pixel + step);
        }
        return count;

        void Visit(int pixel)
        {
            if (pixels[pixel] == ground) return;
            pixels[pixel] = ground;
            open.Push(pixel);
        }
    }

    private static IEnumerable<string> Names(string folder) =>
        Directory.GetFiles(Path.Combine(TestWorld.ContentFolder, folder), "*.json").Select(file => Path.GetFileNameWithoutExtension(file)).Order();
}
