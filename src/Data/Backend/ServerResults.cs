namespace Amberlyn.Data.Backend;

// Data that a server for accounts, settings and saves would send. Nothing uses it yet.

public sealed record ServerDataResult<T>(T Data);

public sealed record AuthResult(string AccessToken);

public sealed record ConfigResult(string ClientVersion, uint ConfigVersion, string Config, bool Enabled);

public sealed record LoadResult(uint Counter_1, uint Counter_2, string CommonData, string CityName, string CityData);
