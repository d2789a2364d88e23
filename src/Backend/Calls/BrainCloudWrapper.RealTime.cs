using QN.BrainCloudSupport.Chat;

namespace QN.Backend;

/// <content>The connection over which the backend speaks without being asked.</content>
public sealed partial class BrainCloudWrapper : IRealTimeClient
{
    private TextSocket? _socket;
    private Action<string>? _onChatMessage;

    public bool IsRttEnabled => _socket is { IsOpen: true };

    public void EnableRtt(Action<string> onSuccess, BackendFailure onFailure)
    {
        if (WebAddress.IsPrivate(_settings.Url)) StartRoutine(Listen(onSuccess, onFailure));
        else onFailure(0, ReasonCodes.ClientDisabled, $"\"{_settings.Url}\" is not asked: messages travel over https only, or on this machine.");
    }

    public void RegisterRttChatCallback(Action<string> onMessage) => _onChatMessage = onMessage;

    public void DeregisterRttChatCallback() => _onChatMessage = null;

    protected override void OnDestroyed() => _socket?.Dispose();

    private IEnumerator<Wait> Listen(Action<string> onSuccess, BackendFailure onFailure)
    {
        _socket?.Dispose();
        TextSocket socket = _socket = new TextSocket();
        socket.SetHeader("X-App-Id", _settings.AppId);
        // Whoever has the session is the player: it stands in no address, for those are logged on the way.
        socket.SetHeader("X-Session", _session);
        var address = new UriBuilder(new Uri(new Uri(_settings.Url), "realtime"));
        address.Scheme = address.Scheme == Uri.UriSchemeHttps ? Uri.UriSchemeWss : Uri.UriSchemeWs;
        socket.Open(address.Uri);
        yield return Wait.Until(() => socket.IsOpen || socket.Error != null);
        if (socket.Error == null) onSuccess("{}");
        while (socket.Error == null)
        {
            while (socket.TryRead(out string? text)) _onChatMessage?.Invoke(text);
            yield return Wait.Frame;
        }
        if (socket == _socket) onFailure(0, ReasonCodes.NetworkErrorTimeout, socket.Error);
    }
}
