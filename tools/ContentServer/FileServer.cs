using System.Collections.Concurrent;
using System.Net;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Microsoft.Net.Http.Headers;

namespace Tillory.ContentServer;

public sealed record Answer(string Method, string Path, int Status, IReadOnlyDictionary<string, string> RequestHeaders, byte[] RequestBody);

/// <summary>Serves a folder over HTTP on this machine, with ETags as a content network does, and with faults where a test wants them.</summary>
public sealed class FileServer : IAsyncDisposable, IDisposable
{
    private readonly WebApplication _server;
    private readonly string _folder;
    private readonly CancellationTokenSource _end = new();
    private readonly ConcurrentDictionary<string, Fault> _faults = new(StringComparer.Ordinal);
    private readonly ConcurrentQueue<Answer> _answers = new();

    private FileServer(WebApplication server, string folder)
    {
        _server = server;
        _folder = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
    }

    /// <summary>Called from the server's threads.</summary>
    public event Action<Answer>? Answered;

    /// <summary>Turns what was asked for into the path of a file in the folder.</summary>
    public Func<string, string> Locate { get; set; } = static path => path;

    /// <summary>Without a slash at its end.</summary>
    public string Address => _server.Urls.First();

    /// <summary>Everything that was asked for, in order.</summary>
    public IReadOnlyCollection<Answer> Answers => _answers;

    /// <param name="port">0 takes a free one.</param>
    /// <param name="certificate">With one the server speaks HTTPS.</param>
    public static async Task<FileServer> Start(string folder, int port = 0, X509Certificate2? certificate = null)
    {
        WebApplicationBuilder builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(server => server.Listen(IPAddress.Loopback, port, listener =>
        {
            if (certificate != null) listener.UseHttps(certificate);
        }));
        WebApplication app = builder.Build();
        var server = new FileServer(app, folder);
        app.Run(server.Serve);
        await app.StartAsync().ConfigureAwait(false);
        return server;
    }

    /// <summary>From now on this path ("configs/main.zip") goes wrong.</summary>
    public void Break(string path, Fault fault) => _faults["/" + path] = fault;

    public void Mend(string path) => _faults.TryRemove("/" + path, out _);

    /// <summary>Until Ctrl+C, or until the system ends the program.</summary>
    public Task WaitForEnd() => _server.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await _end.CancelAsync().ConfigureAwait(false);
        await _server.DisposeAsync().ConfigureAwait(false);
        _end.Dispose();
    }

    public void Dispose() => Task.Run(async () => await DisposeAsync().ConfigureAwait(false)).GetAwaiter().GetResult();

    private async Task Serve(HttpContext context)
    {
        HttpRequest request = context.Request;
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        string path = request.Path.Value ?? "/";
        string file = Path.GetFullPath(Path.Combine(_folder, Locate(path.TrimStart('/'))));
        bool exists = file.StartsWith(_folder, StringComparison.Ordinal) && File.Exists(file);
        byte[] contents = exists ? await File.ReadAllBytesAsync(file) : [];
        string tag = $"\"{Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(contents).AsSpan(0, 8))}\"";
        Fault? fault = _faults.GetValueOrDefault(path);

        context.Response.StatusCode = fault switch
        {
            Fault.Status status => status.Code,
            Fault.Instead => 200,
            _ when !exists => 404,
            _ when request.Headers[HeaderNames.IfNoneMatch] == tag => 304,
            _ => 200,
        };
        var answer = new Answer(request.Method, path.TrimStart('/'), context.Response.StatusCode,
            request.Headers.ToDictionary(static header => header.Key, static header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase),
            body.ToArray());
        _answers.Enqueue(answer);
        Answered?.Invoke(answer);

        if (fault is Fault.Instead other) contents = other.Body;
        else if (context.Response.StatusCode is 200 or 304) context.Response.Headers.ETag = tag;
        if (context.Response.StatusCode != 200) return;
        if (fault is not Fault.Unannounced) context.Response.ContentLength = contents.Length;
        int count = fault switch
        {
            Fault.Stall stall => Math.Min(stall.AfterBytes, contents.Length),
            Fault.Cut cut => Math.Min(cut.AfterBytes, contents.Length),
            _ => contents.Length,
        };
        if (request.Method != HttpMethods.Head) await context.Response.Body.WriteAsync(contents.AsMemory(0, count));
        await context.Response.Body.FlushAsync();
        if (fault is Fault.Cut) context.Abort();
        if (fault is not Fault.Stall) return;
        using var until = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted, _end.Token);
        await Task.Delay(Timeout.Infinite, until.Token).ContinueWith(static _ => { }, TaskScheduler.Default);
        context.Abort();
    }
}
