namespace Amberlyn.Tests;

public sealed class JitProfileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void OutdatedRecordsAreDeletedAndTheGameStartsWithoutRecords()
    {
        var (notes, old) = (Path.Combine(_folder, "Compiled"), Path.Combine(_folder, "Compiled", "00000000"));
        Directory.CreateDirectory(old);
        new JitProfile(notes).Dispose();
        Assert.False(Directory.Exists(old));
        Assert.Single(Directory.GetDirectories(notes));
        var file = Path.Combine(_folder, "file");
        File.WriteAllText(file, "");
        _ = new JitProfile(Path.Combine(file, "Compiled"));
    }

    [Fact]
    public void OnlyRunsThatEndNormallyKeepTheirRecords()
    {
        new JitProfile(_folder).Dispose();
        var notes = Directory.GetDirectories(_folder).Single();
        var (note, mark) = (Path.Combine(notes, "Scene"), Path.Combine(notes, "InUse"));
        File.WriteAllText(note, "");
        using (new JitProfile(_folder))
        {
            // Start and close a second game: it must not delete the first one's records of compiled methods.
            new JitProfile(_folder).Dispose();
            Assert.True(File.Exists(note) && File.Exists(mark));
        }
        Assert.True(File.Exists(note));
        // Simulate a crash, which leaves the file "InUse" behind: the next start must delete the records, because they can be damaged.
        File.WriteAllText(mark, "");
        new JitProfile(_folder).Dispose();
        Assert.False(File.Exists(note));
    }
}
