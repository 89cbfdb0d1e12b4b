namespace Amberlyn.Data;

/// <summary>Clients for servers that may do anything: never answer, or never stop.</summary>
internal static class Web
{
    public static HttpClient Connect(HttpMessageHandler? standIn = null) => new(standIn ?? new HttpClientHandler())
    {
        Timeout = TimeSpan.FromSeconds(30),
        MaxResponseContentBufferSize = 16 << 20,
    };
}
