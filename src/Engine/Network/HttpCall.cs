using System.Net;
using System.Security.Cryptography.X509Certificates;

namespace Tillory.Engine;

/// <summary>
/// One request to a server. It runs by itself and never throws: whoever sent it looks once a frame whether it is done, and then how it went.
/// An address may also be that of a file on this machine, which answers as a server would.
/// </summary>
public sealed class HttpCall(HttpMethod method, string url)
{
    private const int BlockSize = 64 * 1024;

    // A connection on which nothing arrives for so long is dead.
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(60);

    private static readonly HttpClient Client = MakeClient(null);

    private readonly HttpRequestMessage _request = new() { Method = method };
    private readonly CancellationTokenSource _end = new();
    private readonly MemoryStream _data = new();
    private HttpResponseMessage? _answer;
    private long _received;
    private volatile bool _isDone;

    public string Url => url;

    public byte[]? Body
    {
        init => _request.Content = value == null ? null : new ByteArrayContent(value);
    }

    /// <summary>How long the whole call may take.</summary>
    public TimeSpan? Timeout { get; init; }

    /// <summary>Takes the place of the system's own check of the server's certificate.</summary>
    public Func<X509Certificate2, bool>? CheckCertificate { get; init; }

    /// <summary>The file that takes the body of a successful answer in place of <see cref="Data"/>. A call that fails leaves none.</summary>
    public string? ResultFile { get; init; }

    public bool IsDone => _isDone;

    /// <summary>0 while no whole answer has arrived.</summary>
    public int Status { get; private set; }

    public bool IsSuccess => Status is >= 200 and <= 299;

    public bool IsHttpError => Status >= 400;

    /// <summary>The server is out of reach or silent, or the connection broke.</summary>
    public bool IsConnectionError { get; private set; }

    /// <summary>Null when there was no error.</summary>
    public string? Error { get; private set; }

    /// <summary>How many bytes of the body are here already.</summary>
    public long Received => Interlocked.Read(ref _received);

    /// <summary>The length of the whole body, as soon as the server has told it.</summary>
    public long? Length => _answer?.Content.Headers.ContentLength;

    public byte[] Data => _isDone ? _data.ToArray() : [];

    /// <summary>False when no header can have this name or value.</summary>
    public bool TrySetHeader(string name, string? value)
    {
        if (value.AsSpan().ContainsAny('\r', '\n')) return false;
        if (_request.Headers.TryAddWithoutValidation(name, value)) return true;
        _request.Content ??= new ByteArrayContent([]);
        return _request.Content.Headers.TryAddWithoutValidation(name, value);
    }

    /// <summary>A header of the answer, or null.</summary>
    public string? Header(string name)
    {
        if (!_isDone || _answer == null) return null;
        bool isThere = _answer.Headers.TryGetValues(name, out IEnumerable<string>? values) || _answer.Content.Headers.TryGetValues(name, out values);
        return isThere ? string.Join(", ", values!) : null;
    }

    public HttpCall Send()
    {
        if (Timeout is { } timeout) _end.CancelAfter(timeout);
        Task.Run(Run);
        return this;
    }

    /// <summary>Ends the call as a broken connection would.</summary>
    public void Abort() => _end.Cancel();

    private async Task Run()
    {
        try
        {
            using var silence = CancellationTokenSource.CreateLinkedTokenSource(_end.Token);
            silence.CancelAfter(LongestSilence);
            _answer = await Ask(silence.Token);
            await Receive(_answer, silence);
            Status = (int)_answer.StatusCode;
            if (IsHttpError) Error = $"{Status} {_answer.ReasonPhrase}";
        }
        catch (Exception error)
        {
            IsConnectionError = error is HttpRequestException or HttpIOException or OperationCanceledException;
            Error = error is OperationCanceledException ? "The server did not answer in time." : error.Message;
        }
        _isDone = true;
    }

    private async Task<HttpResponseMessage> Ask(CancellationToken cancel)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? address)) throw new HttpRequestException($"\"{url}\" is no address.");
        if (address.IsFile) return Answer(address.LocalPath);
        _request.RequestUri = address;
        HttpClient client = CheckCertificate == null ? Client : MakeClient(CheckCertificate);
        return await client.SendAsync(_request, HttpCompletionOption.ResponseHeadersRead, cancel);
    }

    private static HttpResponseMessage Answer(string path)
    {
        if (!File.Exists(path)) return new HttpResponseMessage(HttpStatusCode.NotFound);
        var content = new StreamContent(File.OpenRead(path));
        content.Headers.ContentLength = new FileInfo(path).Length;
        return new HttpResponseMessage(HttpStatusCode.OK) { Content = content };
    }

    private async Task Receive(HttpResponseMessage answer, CancellationTokenSource silence)
    {
        await using Stream body = await answer.Content.ReadAsStreamAsync(silence.Token);
        if (ResultFile == null || !answer.IsSuccessStatusCode)
        {
            await Copy(body, _data, silence);
            return;
        }
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(ResultFile))!);
        try
        {
            await using FileStream file = File.Create(ResultFile);
            await Copy(body, file, silence);
            file.Flush(flushToDisk: true);
        }
        catch
        {
            File.Delete(ResultFile);
            throw;
        }
    }

    private async Task Copy(Stream from, Stream to, CancellationTokenSource silence)
    {
        byte[] block = new byte[BlockSize];
        while (await from.ReadAsync(block, silence.Token) is > 0 and int count)
        {
            await to.WriteAsync(block.AsMemory(0, count), CancellationToken.None);
            Interlocked.Add(ref _received, count);
            silence.CancelAfter(LongestSilence);
        }
    }

    private static HttpClient MakeClient(Func<X509Certificate2, bool>? checkCertificate)
    {
        var handler = new SocketsHttpHandler { UseCookies = false, PooledConnectionLifetime = TimeSpan.FromMinutes(5) };
        if (checkCertificate != null)
            handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, _) => certificate is X509Certificate2 shown && checkCertificate(shown);
        return new HttpClient(handler) { Timeout = System.Threading.Timeout.InfiniteTimeSpan };
    }
}
