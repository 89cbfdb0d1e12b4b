namespace Amberlyn.Tests;

public sealed class ForesightTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void NotesOfAnotherVersionGoAndWhereNoneCanBeWrittenTheGameStartsAllTheSame()
    {
        var (notes, old) = (Path.Combine(_folder, "Compiled"), Path.Combine(_folder, "Compiled", "00000000"));
        Directory.CreateDirectory(old);
        new Foresight(notes).Dispose();
        Assert.False(Directory.Exists(old));
        Assert.Single(Directory.GetDirectories(notes));
        var file = Path.Combine(_folder, "file");
        File.WriteAllText(file, "");
        _ = new Foresight(Path.Combine(file, "Compiled"));
    }

    [Fact]
    public void OnlyARunThatEndedAsItShouldLeavesNotes()
    {
        new Foresight(_folder).Dispose();
        var note = Path.Combine(Directory.GetDirectories(_folder).Single(), "Scene");
        File.WriteAllText(note, "");
        _ = new Foresight(_folder);
        Assert.True(File.Exists(note));
        _ = new Foresight(_folder);
        Assert.False(File.Exists(note));
    }
}
