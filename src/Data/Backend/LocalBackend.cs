using System.Net;

namespace Amberlyn.Data.Backend;

/// <summary>Replaces the backend if no address is set. Keeps uploaded saves in memory until the game ends.</summary>
internal sealed class LocalBackend : HttpMessageHandler
{
    private readonly Dictionary<string, string> _saves = [];

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var path = request.RequestUri!.AbsolutePath;
        if (path.Contains("/policy/", StringComparison.Ordinal)) return Answer(new ResponseUserDto(1));
        if (path.EndsWith("/savedata/set", StringComparison.Ordinal))
        {
            var text = await request.Content!.ReadAsStringAsync(cancellationToken);
            var save = Json.Read<RequestSaveDataDto>(text);
            _saves[save.saveName] = save.data;
            return Answer(new ResponseSaveDataDto(null));
        }
        return Answer(new ResponseSaveDataDto(_saves.GetValueOrDefault(path[(path.LastIndexOf('/') + 1)..])));
    }

    private static HttpResponseMessage Answer<T>(T data) =>
        new(HttpStatusCode.OK) { Content = new StringContent(Json.Write(new ResponseDto<T>(data), indented: false)) };
}
