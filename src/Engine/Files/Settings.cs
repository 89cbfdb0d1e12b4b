namespace Amberlyn.Engine;

/// <summary>Small values by key that outlive the game: whole numbers and texts. Written at <see cref="Save"/>, pause and quit.</summary>
public sealed class Settings
{
    public bool Has(string key) => throw new NotImplementedException();

    public int GetInt(string key, int fallback = 0) => throw new NotImplementedException();

    public void SetInt(string key, int value) => throw new NotImplementedException();

    public string GetText(string key, string fallback = "") => throw new NotImplementedException();

    public void SetText(string key, string value) => throw new NotImplementedException();

    public void Delete(string key) => throw new NotImplementedException();

    public void DeleteAll() => throw new NotImplementedException();

    public void Save() { }
}
