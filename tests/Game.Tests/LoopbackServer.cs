using System.Net;
using System.Text;

namespace Amberlyn.Tests;

/// <summary>Runs a web server for one test. The test chooses the answers and can read all requests.</summary>
internal sealed class LoopbackServer : IDisposable
{
    private readonly HttpListener _listener = new();
    private readonly Func<string, (int Status, string Body)?> _answer;

    /// <param name="answer">Returns the answer for a path with its query. If it returns null, the client gets no answer.</param>
    public LoopbackServer(Func<string, (int Status, string Body)?> answer)
    {
        _answer = answer;
        using (var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            // Use the name "localhost": for any other name, Windows asks for administrator rights.
            Url = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}";
        }
        _listener.Prefixes.Add(Url + "/");
        _listener.Start();
        _ = Serve();
    }

    public string Url { get; }

    public List<(string Method, string Path, string Token, string? Type, string Body)> Asked { get; } = [];

    public void Dispose() => _listener.Close();

    private async Task Serve()
    {
        while (_listener.IsListening)
        {
            try
            {
                var context = await _listener.GetContextAsync().ConfigureAwait(false);
                var request = context.Request;
                using var reader = new StreamReader(request.InputStream, Encoding.UTF8);
                var body = await reader.ReadToEndAsync().ConfigureAwait(false);
                lock (Asked) Asked.Add((request.HttpMethod, request.RawUrl!, request.Headers["token"] ?? "", request.ContentType, body));
                if (_answer(request.RawUrl!) is not { } answer) continue;
                context.Response.StatusCode = answer.Status;
                await context.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(answer.Body)).ConfigureAwait(false);
                context.Response.Close();
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or IOException)
            {
                // The test has ended, or the client has closed the connection.
            }
        }
    }
}
