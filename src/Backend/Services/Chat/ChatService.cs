/*
 * Keeps one chat channel open over the backend's real-time link and fires NewChatMessage for what
 * comes in. ConnectToChannel replaces _state, enables the link if it is off, and records the ids
 * of the history that it returns. When the link drops, OnRttDisabled marks the state, and Update
 * then starts Reconnect, which goes through ConnectToChannel again and fires events only for ids
 * that the lost state had not recorded. DisconnectFromChannel clears _state, which ends the
 * reconnecting too.
 */
using QN.BrainCloudSupport.Dto;
using QN.BrainCloudSupport.Events;

namespace QN.BrainCloudSupport.Chat;

/// <summary>
/// Chat in one channel at a time. After the connection was lost and is there again, what was missed is told, each message once.
/// Whoever makes it calls <see cref="Update"/> in every frame, and <see cref="Reset"/> at the end.
/// </summary>
public sealed class ChatService(IJsonSerializer serializer, IRealTimeClient realTime)
{
    private const string Service = "BrainCloudChat";
    /// <summary>
    /// A reconnect asks for no more than this many messages, so what was missed beyond them is not
    /// told.
    /// </summary>
    private const int MissedMessages = 100;

    private readonly ApiCallRunner _api = new(serializer);
    private readonly CustomTimer _connectionTimer = new(5);
    private ChatChannelState? _state;

    public async Promise<List<ChatChannel>?> GetSubscribedChannels(string type) =>
        (await _api.Get<ChatChannels>(Service, "GetSubscribedChannels", new { channelType = type }))!.channels;

    /// <summary>Answers the last messages of the channel, which are not told as events.</summary>
    public async Promise<List<ChannelMessage>> ConnectToChannel(string id, int recentMessageCount)
    {
        // A new object each time: Reconnect still needs the ids in the old one, and the new one
        // starts without the mark to reconnect. It is set before the first wait, so the link's
        // callbacks find it.
        _state = new ChatChannelState(id) { IsConnectionInProgress = true };
        if (!realTime.IsRttEnabled) await EnableRtt();
        List<ChannelMessage> messages =
            (await _api.Get<ChannelMessages>(Service, "ChannelConnect", new { channelId = id, maxReturn = recentMessageCount }))!.messages!;
        // DisconnectFromChannel may have cleared the state while the answer was awaited.
        foreach (ChannelMessage message in messages) _state?.RecordedMessages.Add(message.msgId);
        return messages;
    }

    public Promise DisconnectFromChannel(string id)
    {
        // Cleared before the call, so that no reconnect starts for this channel while the backend
        // answers, or if the call fails.
        _state = null;
        return _api.Do(Service, "ChannelDisconnect", new { channelId = id });
    }

    public Promise SendMessage(string channelId, string messageText, string type, List<string> parameters) => _api.Do(Service, "PostChatMessage",
        new { channelId, contentJson = serializer.ToJson(new MessageContent(type, parameters, messageText), false), recordInHistory = true });

    public void Update()
    {
        // The timer stands last on purpose: it only ticks while a reconnect is wanted, none is
        // under way and there is a network.
        if (_state is { ShouldReconnect: true, IsConnectionInProgress: false } state && SystemInfo.Reachability != Reachability.None
            && _connectionTimer.UnscaledDeltaTick())
            Reconnect(state);
    }

    public void Reset() => realTime.DeregisterRttChatCallback();

    /// <summary>
    /// Update does not wait for this, so nobody could catch an exception from it; it has to be
    /// caught and logged in here.
    /// </summary>
    private async void Reconnect(ChatChannelState lost)
    {
        try
        {
            List<ChannelMessage> messages = await ConnectToChannel(lost.ChannelId, MissedMessages);
            // The player has left the channel during the wait, so nothing more is told.
            if (_state == null) return;
            // The ids are checked against the lost state, because ConnectToChannel has already
            // recorded all of these in the new one. If the lost state knew a and b and the history
            // brings b and c, only c is told.
            foreach (ChannelMessage message in messages)
                if (lost.RecordedMessages.Add(message.msgId)) OnChatMessage(message);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
    }

    private async Promise EnableRtt()
    {
        // The call ends through one of the two callbacks, so the chat callback is registered only
        // once the link is there.
        await _api.Call<object>("BrainCloudRTT", "EnableRTT",
            answer => realTime.EnableRtt(json => OnRttEnabled(answer, json), (status, code, error) => OnRttDisabled(answer, status, code, error)), true);
        realTime.RegisterRttChatCallback(OnChatMessage);
    }

    private void OnRttEnabled(ApiCallHelper<object> answer, string json)
    {
        answer.TryResolve(json);
        if (_state != null) _state.IsConnectionInProgress = false;
    }

    private void OnRttDisabled(ApiCallHelper<object> answer, int status, int code, string error)
    {
        // An error that the pending call takes goes to whoever awaits it. One that it does not
        // take means that an established link was lost, and only that asks for a reconnect.
        if (answer.TryReject(status, code, error) || _state == null) return;
        _state.IsConnectionInProgress = false;
        _state.ShouldReconnect = true;
    }

    private void OnChatMessage(string json)
    {
        if (!serializer.TryParse(json, out RttMessage<ChannelMessage>? message) || message == null)
            Log.TraceErrorFormat(LogTag.BrainCloud, "{0}.{1}: failed to parse RTT message", nameof(ChatService), nameof(OnChatMessage));
        else if (message is { service: "chat", operation: "INCOMING", data: { } data })
            OnChatMessage(data);
        else
            // An edited or deleted message is no new one.
            Log.TraceErrorFormat(LogTag.BrainCloud, "{0}.{1}: unexpected RTT message", nameof(ChatService), nameof(OnChatMessage));
    }

    private void OnChatMessage(ChannelMessage message)
    {
        EventManager.Fire(new NewChatMessage(message));
        // Recorded so that a later reconnect, whose history may hold this message again, does not
        // tell it twice.
        _state?.RecordedMessages.Add(message.msgId);
    }

    private sealed class ChatChannelState(string channelId)
    {
        public string ChannelId => channelId;

        /// <summary>Ids of all that the player has seen or was told of.</summary>
        public HashSet<string> RecordedMessages { get; } = [];

        public bool IsConnectionInProgress { get; set; }
        public bool ShouldReconnect { get; set; }
    }
}
