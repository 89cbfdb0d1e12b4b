namespace Amberlyn.Data;

/// <summary>Creates HTTP clients that limit the time and size of an answer.</summary>
internal static class Web
{
    public static HttpClient Connect(HttpMessageHandler? standIn = null) => new(standIn ?? new HttpClientHandler())
    {
        Timeout = TimeSpan.FromSeconds(30),
        MaxResponseContentBufferSize = 16 << 20,
    };
}
