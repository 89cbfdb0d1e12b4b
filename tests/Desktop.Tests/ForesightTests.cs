using Amberlyn.Desktop;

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
        _ = new Foresight(notes);
        Assert.False(Directory.Exists(old));
        Assert.Single(Directory.GetDirectories(notes));
        var file = Path.Combine(_folder, "file");
        File.WriteAllText(file, "");
        _ = new Foresight(Path.Combine(file, "Compiled"));
    }
}
