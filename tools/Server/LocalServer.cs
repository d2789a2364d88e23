using System.Collections.Concurrent;
using System.Net;
using System.Net.WebSockets;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Threading.Channels;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Microsoft.Net.Http.Headers;

namespace Tillory.Server;

public sealed record Answer(string Method, string Path, int Status, IReadOnlyDictionary<string, string> RequestHeaders, byte[] RequestBody);

/// <summary>
/// Answers games on this machine over HTTP, with ETags as a content network does. The first service that knows an answer gives it.
/// Any path can be told to go wrong.
/// </summary>
public sealed class LocalServer : IAsyncDisposable, IDisposable
{
    private readonly WebApplication _server;
    private readonly CancellationTokenSource _end = new();
    private readonly ConcurrentDictionary<string, Fault> _faults = new(StringComparer.Ordinal);
    private readonly ConcurrentQueue<Answer> _answers = new();

    private LocalServer(WebApplication server, FileService files)
    {
        _server = server;
        Files = files;
        Services = [files];
    }

    /// <summary>Called from the server's threads.</summary>
    public event Action<Answer>? Answered;

    public FileService Files { get; }

    /// <summary>To be completed before the first request.</summary>
    public List<IService> Services { get; }

    /// <summary>Without a slash at its end.</summary>
    public string Address => _server.Urls.First();

    /// <summary>For tests. A server that runs for days has no room for them.</summary>
    public bool KeepsAnswers { get; set; } = true;

    /// <summary>Everything that was asked for, in order.</summary>
    public IReadOnlyCollection<Answer> Answers => _answers;

    /// <param name="port">0 takes a free one.</param>
    /// <param name="certificate">With one the server speaks HTTPS.</param>
    public static async Task<LocalServer> Start(string folder, int port = 0, X509Certificate2? certificate = null)
    {
        WebApplicationBuilder builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(server => server.Listen(IPAddress.Loopback, port, listener =>
        {
            if (certificate != null) listener.UseHttps(certificate);
        }));
        WebApplication app = builder.Build();
        var server = new LocalServer(app, new FileService(folder));
        app.UseWebSockets();
        app.Run(server.Serve);
        await app.StartAsync().ConfigureAwait(false);
        return server;
    }

    /// <summary>From now on this path ("configs/main.zip") goes wrong.</summary>
    public void Break(string path, Fault fault) => _faults[path] = fault;

    public void Mend(string path) => _faults.TryRemove(path, out _);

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
        // Only pages in a browser name where they come from.
        if (context.Request.Headers.ContainsKey(HeaderNames.Origin))
        {
            context.Response.StatusCode = 403;
            return;
        }
        Request request = await Read(context.Request);
        if (context.WebSockets.IsWebSocketRequest)
        {
            await Tell(context, Services.Select(service => service.Listen(request)).FirstOrDefault(static texts => texts != null));
            return;
        }
        Fault? fault = _faults.GetValueOrDefault(request.Path);
        Reply reply = fault switch
        {
            Fault.Status status => new Reply(status.Code, []),
            Fault.Redirect other => new Reply(other.Code, []),
            Fault.Instead other => new Reply(200, other.Body),
            _ => Find(request),
        };
        if (reply.Tag != null && request.Headers.GetValueOrDefault(HeaderNames.IfNoneMatch) == reply.Tag) reply = reply with { Status = 304 };
        var answer = new Answer(request.Method, request.Path, reply.Status, request.Headers, request.Body);
        if (KeepsAnswers) _answers.Enqueue(answer);
        Answered?.Invoke(answer);
        await Send(context, reply, fault);
    }

    private Reply Find(Request request)
    {
        foreach (IService service in Services)
            if (service.Answer(request) is { } reply) return reply;
        return Reply.NotFound;
    }

    private async Task Tell(HttpContext context, ChannelReader<string>? texts)
    {
        if (texts == null)
        {
            context.Response.StatusCode = 403;
            return;
        }
        using WebSocket caller = await context.WebSockets.AcceptWebSocketAsync();
        using var until = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted, _end.Token);
        // Nothing is expected; this way it is noticed when the caller hangs up.
        Task end = caller.ReceiveAsync(new byte[1], until.Token).ContinueWith(_ => until.Cancel(), TaskScheduler.Default);
        try
        {
            await foreach (string text in texts.ReadAllAsync(until.Token))
                await caller.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, until.Token);
            await caller.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, until.Token);
            await end;
        }
        catch (Exception exception) when (exception is OperationCanceledException or WebSocketException)
        {
            // The caller is gone, or the server is about to be.
        }
    }

    private static async Task<Request> Read(HttpRequest request)
    {
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        return new Request(request.Method, (request.Path.Value ?? "/").TrimStart('/'),
            request.Query.ToDictionary(static part => part.Key, static part => part.Value.ToString()),
            request.Headers.ToDictionary(static header => header.Key, static header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase),
            body.ToArray());
    }

    private async Task Send(HttpContext context, Reply reply, Fault? fault)
    {
        context.Response.StatusCode = reply.Status;
        if (reply.Tag != null) context.Response.Headers.ETag = reply.Tag;
        if (fault is Fault.Redirect redirect) context.Response.Headers.Location = redirect.Address;
        context.Response.ContentType = reply.ContentType;
        if (reply.Status == 304) return;
        if (fault is not Fault.Unannounced) context.Response.ContentLength = reply.Body.Length;
        int count = fault switch
        {
            Fault.Stall stall => Math.Min(stall.AfterBytes, reply.Body.Length),
            Fault.Cut cut => Math.Min(cut.AfterBytes, reply.Body.Length),
            _ => reply.Body.Length,
        };
        if (!HttpMethods.IsHead(context.Request.Method)) await context.Response.Body.WriteAsync(reply.Body.AsMemory(0, count));
        await context.Response.Body.FlushAsync();
        if (fault is Fault.Cut) context.Abort();
        if (fault is not Fault.Stall) return;
        using var until = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted, _end.Token);
        await Task.Delay(Timeout.Infinite, until.Token).ContinueWith(static _ => { }, TaskScheduler.Default);
        context.Abort();
    }
}
