using System.Net;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Tillory.Engine;

/// <summary>
/// One request and its answer. It runs beside the frame; whoever sent it asks <see cref="IsDone"/> once a frame and reads the rest after that.
/// A folder of this machine may stand for a server: "file:///…" or a full path.
/// </summary>
public sealed class HttpExchange(HttpMethod method, string url) : IDisposable
{
    private const int PieceLength = 81920, MostRedirects = 10;

    private static readonly HttpClient Client = new(CreateHandler()) { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>For servers on this machine. What is meant for them is no business of a proxy, which may be on another one.</summary>
    private static readonly HttpClient NearClient = new(CreateHandler(usesProxy: false)) { Timeout = Timeout.InfiniteTimeSpan };

    private readonly List<KeyValuePair<string, string>> _headers = [];
    private readonly Dictionary<string, string> _answerHeaders = new(StringComparer.OrdinalIgnoreCase);
    private readonly CancellationTokenSource _cancel = new();
    private volatile bool _done;
    private bool _aborted;
    private byte[] _bytes = [];
    private string? _charset;
    private long _received;
    private int _redirects;

    /// <summary>What is sent, with any method.</summary>
    public byte[]? Body { get; set; }

    /// <summary>For the whole exchange. Without it an exchange may last as long as something arrives.</summary>
    public TimeSpan? TimeLimit { get; set; }

    /// <summary>How long nothing may move, neither out nor in.</summary>
    public TimeSpan LongestSilence { get; set; } = TimeSpan.FromSeconds(60);

    /// <summary>How many bytes may come: 32 MB, unless somebody knows better. A longer answer ends the exchange, and leaves no file.</summary>
    public long LongestAnswer { get; set; } = 32 << 20;

    /// <summary>Decides alone whether the server's certificate is good. Without it the system does.</summary>
    public Func<X509Certificate2, bool>? AcceptsCertificate { get; set; }

    /// <summary>Whether a redirect may lead there. For whoever looks at an address before it is asked.</summary>
    public Func<Uri, bool> MayFollow { get; set; } = static _ => true;

    /// <summary>Writes the answer into this file instead of memory. It is there only when all of the answer is in it.</summary>
    public string? SaveTo { get; set; }

    /// <summary>After redirects, the address that answered.</summary>
    public string Url { get; private set; } = url;

    public bool IsDone => _done;

    public HttpOutcome Outcome { get; private set; }

    /// <summary>0 when no answer came.</summary>
    public long StatusCode { get; private set; }

    /// <summary>None when all went well.</summary>
    public string? Error { get; private set; }

    public byte[] Bytes => IsDone ? _bytes : [];

    public string Text => FindEncoding().GetString(Bytes).TrimStart('\uFEFF');

    /// <summary>Bytes of the answer so far.</summary>
    public long Received => Interlocked.Read(ref _received);

    /// <summary>Length of the answer as the server announced it, or -1.</summary>
    public long Announced => long.TryParse(AnswerHeader("Content-Length"), out long length) ? length : -1;

    private bool IsNear => new Uri(Url).IsLoopback;

    /// <summary>False when the name or the value cannot be part of a request. The value goes out exactly as given.</summary>
    public bool TrySetHeader(string name, string? value)
    {
        value ??= "";
        using var probe = new HttpRequestMessage();
        if (value.AsSpan().ContainsAnyExceptInRange(' ', '~') || !probe.Headers.TryAddWithoutValidation(name, value) && !IsContentHeader(name)) return false;
        _headers.Add(new KeyValuePair<string, string>(name, value));
        return true;
    }

    public string? AnswerHeader(string name) => IsDone && _answerHeaders.TryGetValue(name, out string? value) ? value : null;

    public void Send()
    {
        Task run = Task.Run(Run);
        if (LocalPath(Url) != null) Background.Count(run);
    }

    /// <summary>Ends the exchange as a connection error; a file that was begun is gone.</summary>
    public void Abort()
    {
        if (IsDone) return;
        _aborted = true;
        _cancel.Cancel();
    }

    public void Dispose() => Abort();

    private static SocketsHttpHandler CreateHandler(bool usesProxy = true) => new()
    {
        UseProxy = usesProxy,
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.None,
        UseCookies = false,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    };

    private static bool IsContentHeader(string name) =>
        name.StartsWith("Content-", StringComparison.OrdinalIgnoreCase) || name is "Allow" or "Expires" or "Last-Modified";

    private async Task Run()
    {
        try
        {
            using Timer? timer = TimeLimit is { } limit && limit > TimeSpan.Zero
                ? new Timer(_ => _cancel.Cancel(), null, limit, Timeout.InfiniteTimeSpan)
                : null;
            await Exchange().ConfigureAwait(false);
        }
        catch (Exception exception) when (exception is HttpSaveException or InvalidDataException)
        {
            Fail(HttpOutcome.DataError, exception.Message);
        }
        catch (Exception exception)
        {
            Fail(HttpOutcome.ConnectionError, Describe(exception));
        }
        _done = true;
    }

    private async Task Exchange()
    {
        if (LocalPath(Url) is { } path)
        {
            await ReadLocal(path).ConfigureAwait(false);
            return;
        }
        using HttpClient? pinned = AcceptsCertificate is { } accepts ? PinnedClient(accepts) : null;
        bool isAnswered = false;
        while (!isAnswered) isAnswered = await Ask(pinned ?? (IsNear ? NearClient : Client)).ConfigureAwait(false);
    }

    /// <summary>Takes the answer. One that only names another address is none.</summary>
    private async Task<bool> Ask(HttpClient client)
    {
        using HttpRequestMessage request = CreateRequest();
        _cancel.CancelAfter(LongestSilence);
        using HttpResponseMessage answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, _cancel.Token).ConfigureAwait(false);
        Url = request.RequestUri!.AbsoluteUri;
        if ((int)answer.StatusCode is 301 or 302 or 303 or 307 or 308 && answer.Headers.Location is { } next)
        {
            GoTo(new Uri(request.RequestUri, next), answer.StatusCode);
            return false;
        }
        foreach ((string name, IEnumerable<string> values) in answer.Headers.Concat(answer.Content.Headers))
            _answerHeaders[name] = string.Join(", ", values);
        _charset = answer.Content.Headers.ContentType?.CharSet;
        await using Stream stream = await answer.Content.ReadAsStreamAsync(_cancel.Token).ConfigureAwait(false);
        try
        {
            await Take(stream).ConfigureAwait(false);
        }
        catch (InvalidDataException) when ((int)answer.StatusCode >= 400)
        {
            // A page about an error may be longer than what was asked for. The status says enough.
        }
        Finish((int)answer.StatusCode, $"HTTP/{answer.Version} {(int)answer.StatusCode} {answer.ReasonPhrase}");
        return true;
    }

    private void GoTo(Uri next, HttpStatusCode reason)
    {
        if (_redirects++ == MostRedirects || !MayGoTo(next))
            throw new InvalidDataException($"The server sends the request on to {Links.WithoutQuery($"{next}")}, where it does not go.");
        Url = next.AbsoluteUri;
        // What was sent has arrived. Only its result lies elsewhere.
        if (reason == HttpStatusCode.SeeOther) (method, Body) = (HttpMethod.Get, null);
    }

    /// <summary>What nobody may read on the way stays so, and what was meant for one server goes to no other.</summary>
    private bool MayGoTo(Uri next)
    {
        var from = new Uri(Url);
        bool isSecret = Body != null || _headers.Exists(static header => header.Key.Equals("Authorization", StringComparison.OrdinalIgnoreCase));
        return (next.Scheme == Uri.UriSchemeHttps || next.Scheme == from.Scheme) && (!isSecret || next.Authority == from.Authority) && MayFollow(next);
    }

    private HttpRequestMessage CreateRequest()
    {
        var request = new HttpRequestMessage(method, Url);
        request.Headers.ExpectContinue = false;
        if (Body != null || method == HttpMethod.Post || method == HttpMethod.Put)
            request.Content = new Upload(Body ?? [], () => _cancel.CancelAfter(LongestSilence));
        foreach ((string name, string value) in _headers)
        {
            if (request.Headers.TryAddWithoutValidation(name, value)) continue;
            request.Content ??= new ByteArrayContent([]);
            request.Content.Headers.TryAddWithoutValidation(name, value);
        }
        return request;
    }

    private HttpClient PinnedClient(Func<X509Certificate2, bool> accepts)
    {
        SocketsHttpHandler handler = CreateHandler(usesProxy: !IsNear);
        handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, _) => certificate is X509Certificate2 known && accepts(known);
        return new HttpClient(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }

    private async Task Take(Stream stream)
    {
        if (SaveTo is not { } path)
        {
            using var memory = new MemoryStream();
            await Copy(stream, memory).ConfigureAwait(false);
            _bytes = memory.ToArray();
            return;
        }
        string partial = path + ".part";
        FileStream file = CreateFile(partial);
        try
        {
            await using (file) await Copy(stream, file).ConfigureAwait(false);
            File.Move(partial, path, true);
        }
        catch
        {
            File.Delete(partial);
            throw;
        }
    }

    private static FileStream CreateFile(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            return File.Create(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new HttpSaveException(exception);
        }
    }

    private async Task Copy(Stream from, Stream to)
    {
        byte[] buffer = new byte[PieceLength];
        int count;
        _cancel.CancelAfter(LongestSilence);
        while ((count = await from.ReadAsync(buffer, _cancel.Token).ConfigureAwait(false)) > 0)
        {
            try
            {
                await to.WriteAsync(buffer.AsMemory(0, count), _cancel.Token).ConfigureAwait(false);
            }
            catch (IOException exception)
            {
                throw new HttpSaveException(exception);
            }
            if (Interlocked.Add(ref _received, count) > LongestAnswer) throw new InvalidDataException($"The answer is longer than {LongestAnswer} bytes.");
            _cancel.CancelAfter(LongestSilence);
        }
    }

    private static string? LocalPath(string url)
    {
        if (Path.IsPathFullyQualified(url)) return url;
        return Uri.TryCreate(url, UriKind.Absolute, out Uri? uri) && uri.IsFile ? uri.LocalPath : null;
    }

    // A folder answers like a server: with an ETag, and with 304 when the caller already has that version.
    private async Task ReadLocal(string path)
    {
        var file = new FileInfo(path);
        if (!file.Exists)
        {
            Finish(404, "There is no such file.");
            return;
        }
        string tag = $"\"{file.LastWriteTimeUtc.Ticks:x}-{file.Length:x}\"";
        _answerHeaders["ETag"] = tag;
        _answerHeaders["Content-Length"] = file.Length.ToString(System.Globalization.CultureInfo.InvariantCulture);
        if (_headers.Exists(header => header.Key.Equals("If-None-Match", StringComparison.OrdinalIgnoreCase) && header.Value == tag))
        {
            Finish(304, "");
            return;
        }
        await using FileStream stream = file.OpenRead();
        await Take(stream).ConfigureAwait(false);
        Finish(200, "");
    }

    private void Finish(int status, string error)
    {
        StatusCode = status;
        Outcome = status < 400 ? HttpOutcome.Success : HttpOutcome.ProtocolError;
        Error = status < 400 ? null : error;
    }

    private void Fail(HttpOutcome outcome, string error)
    {
        Outcome = outcome;
        Error = error;
    }

    // The words before the colon are fixed: others sort errors by them.
    private string Describe(Exception exception)
    {
        if (exception is OperationCanceledException) return _aborted ? "Request aborted" : "Request timeout";
        string kind = (exception as HttpRequestException)?.HttpRequestError switch
        {
            HttpRequestError.NameResolutionError => "Cannot resolve destination host",
            HttpRequestError.ConnectionError => "Cannot connect to destination host",
            HttpRequestError.SecureConnectionError => "Unable to complete SSL connection",
            HttpRequestError.ResponseEnded => "Received no data in response",
            _ => exception is HttpIOException ? "Received no data in response" : "Request failed",
        };
        return $"{kind}: {exception.Message}";
    }

    private Encoding FindEncoding()
    {
        try
        {
            return _charset == null ? Encoding.UTF8 : Encoding.GetEncoding(_charset.Trim('"'));
        }
        catch (ArgumentException)
        {
            return Encoding.UTF8;
        }
    }

    /// <summary>A body that tells of each piece that has gone out.</summary>
    private sealed class Upload(byte[] body, Action onSent) : HttpContent
    {
        protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) => SerializeToStreamAsync(stream, context, default);

        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context, CancellationToken cancel)
        {
            foreach (byte[] piece in body.Chunk(PieceLength))
            {
                await stream.WriteAsync(piece, cancel).ConfigureAwait(false);
                onSent();
            }
        }

        protected override bool TryComputeLength(out long length)
        {
            length = body.Length;
            return true;
        }
    }

    /// <summary>The answer was fine, the disk was not.</summary>
    private sealed class HttpSaveException(Exception cause) : Exception($"The answer cannot be written: {cause.Message}", cause);
}
