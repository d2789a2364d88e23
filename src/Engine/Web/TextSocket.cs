using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Net.WebSockets;
using System.Text;

namespace Tillory.Engine;

/// <summary>
/// A connection that stays, over which a server sends texts without being asked. It runs beside the frame; whoever opened it looks once a frame
/// for texts, and closes it by disposing.
/// </summary>
public sealed class TextSocket : IDisposable
{
    private const int LongestText = 64 << 10;

    /// <summary>A server that does not answer for so long is gone.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(15);

    private readonly ClientWebSocket _socket = new();
    private readonly CancellationTokenSource _end = new();
    private readonly ConcurrentQueue<string> _texts = new();
    private volatile bool _isOpen;
    private volatile string? _error;

    /// <summary>Also as long as there is something left to read.</summary>
    public bool IsOpen => _isOpen && Error == null;

    /// <summary>Why there is no connection any more, once all texts are read. None as long as there is one, or may be.</summary>
    public string? Error => _error is { } error && _texts.IsEmpty ? error : null;

    public void SetHeader(string name, string value) => _socket.Options.SetRequestHeader(name, value);

    /// <param name="address">Begins with "ws://" or "wss://".</param>
    public void Open(Uri address)
    {
        _socket.Options.KeepAliveInterval = _socket.Options.KeepAliveTimeout = LongestSilence;
        if (address.IsLoopback) _socket.Options.Proxy = null;
        Task.Run(() => Run(address));
    }

    public bool TryRead([NotNullWhen(true)] out string? text) => _texts.TryDequeue(out text);

    public void Dispose() => _end.Cancel();

    private async Task Run(Uri address)
    {
        try
        {
            using (_socket)
            {
                using (CancellationTokenSource wait = CancellationTokenSource.CreateLinkedTokenSource(_end.Token))
                {
                    wait.CancelAfter(LongestSilence);
                    await _socket.ConnectAsync(address, wait.Token).ConfigureAwait(false);
                }
                _isOpen = true;
                await Listen().ConfigureAwait(false);
            }
        }
        catch (Exception exception)
        {
            _error = exception.Message;
        }
    }

    private async Task Listen()
    {
        byte[] text = new byte[LongestText];
        for (int length = 0; ;)
        {
            ValueWebSocketReceiveResult part = await _socket.ReceiveAsync(text.AsMemory(length), _end.Token).ConfigureAwait(false);
            if (part.MessageType == WebSocketMessageType.Close) throw new WebSocketException("The server has closed the connection.");
            length += part.Count;
            if (part.EndOfMessage)
            {
                _texts.Enqueue(Encoding.UTF8.GetString(text, 0, length));
                length = 0;
            }
            else if (length == LongestText)
            {
                throw new InvalidDataException($"The server sends a text of more than {LongestText} bytes.");
            }
        }
    }
}
