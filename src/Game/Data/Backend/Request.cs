using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;

namespace Amberlyn.Data.Backend;

/// <summary>What all requests to the backend have in common: the signature, the form, and that a failure is a line in the log.</summary>
internal static class Request
{
    /// <param name="path">Follows the base address.</param>
    /// <param name="signed">The text that the token vouches for.</param>
    /// <param name="body">None: a GET.</param>
    /// <returns>The answer's text; none when there was no answer, or only an error.</returns>
    public static async Task<string?> Send(string path, string signed, object? body = null, bool typed = true)
    {
        if (!NexoC.HasUsableAddress) return null;
        var config = NexoC.Config;
        // Only an address without a server is left for the stand-in.
        var address = (config.Url == "" ? "http://localhost" : config.Url) + path;
        using var request = new HttpRequestMessage(body is null ? HttpMethod.Get : HttpMethod.Post, address);
        request.Headers.Add("token", (signed + config.Key).GetMD5Hash());
        if (typed)
        {
            var content = body is null ? [] : Encoding.UTF8.GetBytes(Json.Write(body, indented: false));
            request.Content = new ByteArrayContent(content);
            request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        }
        try
        {
            using var response = await NexoC.Http.SendAsync(request);
            var text = Encoding.UTF8.GetString(await response.Content.ReadAsByteArrayAsync());
            if (response.IsSuccessStatusCode) return text;
            Log.Warning($"The backend refuses: {(int)response.StatusCode} {FirstLine(text)}");
        }
        // Messages of the platform name the address, which is nobody's business.
        catch (HttpRequestException error)
        {
            Log.Warning($"No connection to the backend: {error.HttpRequestError}");
        }
        catch (TaskCanceledException)
        {
            Log.Warning("No connection to the backend: no answer in time");
        }
        return null;
    }

    /// <summary>An answer may be a whole page.</summary>
    public static string FirstLine(string text) => text.AsSpan(0, Math.Min(text.Length, 200)).Trim().ToString().Split('\n')[0].TrimEnd();

    /// <summary>The answer's data; none, with a line in the log, when it has none.</summary>
    public static T? Read<T>(string? answer) where T : class
    {
        if (answer is null) return null;
        try
        {
            if (Json.Read<ResponseDto<T>>(answer).data is { } data) return data;
        }
        catch (JsonException)
        {
        }
        Log.Warning("The backend's answer cannot be read");
        return null;
    }
}
