using System.Text.Json;

namespace Amberlyn.Data.Saves;

/// <summary>Converts the texts of saved records from one version to the next.</summary>
public interface IMigration
{
    string Common(string data);

    string City(string data, string cityId);

    string Settings(string data);
}

/// <param name="Data">Text of the record in the present version.</param>
/// <param name="IsDirty">Whether the record was written by another version.</param>
public readonly record struct MigrationResult(string Data, bool IsDirty);

/// <summary>Converts the texts of saved records to the present version, step by step.</summary>
public sealed class Migration
{
    private readonly Dictionary<int, IMigration> _migrations = new()
    {
        [1] = new UnchangedMigration(),
        [2] = new FreshMigration(),
        [3] = new FreshMigration(),
        [4] = new FreshMigration(),
        [5] = new FreshMigration(),
        [6] = new FreshMigration(),
        [7] = new FreshMigration(),
        [8] = new Migration_8(),
        [9] = new Migration_9(),
        [10] = new Migration_10(),
        [11] = new Migration_11(),
        [12] = new Migration_10(),
        [13] = new FreshMigration(),
        [14] = new Migration_14(),
        [15] = new Migration_14(),
        [16] = new Migration_14(),
    };

    /// <summary>Checks the conversions. Returns false if one of them is missing.</summary>
    public bool Init()
    {
        for (var version = 1; version <= Consts.App.SavesVersion; version++)
        {
            if (_migrations.ContainsKey(version)) continue;
            Log.Error($"Cant find migration version: {version}");
            return false;
        }
        return true;
    }

    public MigrationResult Common(string data) => Migrate(data, "\"Common\"", static (step, text) => step.Common(text));

    public MigrationResult City(string data, string cityId) =>
        Migrate(data, $"\"City\":\"{cityId}\"", (step, text) => step.City(text, cityId));

    public MigrationResult Settings(string data) => Migrate(data, "\"Settings\"", static (step, text) => step.Settings(text));

    /// <summary>Returns the version of a saved record; 0 if the text is not a record.</summary>
    public static int GetVersion(string data)
    {
        try
        {
            if (Json.Read<Stamp>(data) is { Version: > 0 } stamp) return stamp.Version;
        }
        catch (JsonException)
        {
        }
        Log.Info("<color=yellow>Cant get version from data</color>");
        return 0;
    }

    private MigrationResult Migrate(string data, string kind, Func<IMigration, string, string> step)
    {
        var old = GetVersion(data);
        for (var version = old; version < Consts.App.SavesVersion; version++)
        {
            Log.Info($"<color=yellow>MIGRATE {kind}: from {version} to {version + 1}</color>");
            data = step(_migrations[version + 1], data);
        }
        return new MigrationResult(data, old != Consts.App.SavesVersion);
    }

    /// <summary>Saved record of which only the version is read.</summary>
    private sealed class Stamp
    {
        public int Version { get; set; }
    }
}
