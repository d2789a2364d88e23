namespace QN.BrainCloudSupport.Chat;

/// <summary>The backend's standing connection, which brings messages without being asked.</summary>
public interface IRealTimeClient
{
    bool IsRttEnabled { get; }

    /// <param name="onFailure">Also called when a connection that stood is lost.</param>
    void EnableRtt(Action<string> onSuccess, BackendFailure onFailure);

    /// <param name="onMessage">Gets each message of the chat as JSON.</param>
    void RegisterRttChatCallback(Action<string> onMessage);

    void DeregisterRttChatCallback();
}
