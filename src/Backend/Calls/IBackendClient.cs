namespace QN.Backend;

/// <summary>How a call failed: the status of the answer, the backend's own reason, and its words.</summary>
public delegate void BackendFailure(int status, int code, string error);

/// <summary>
/// The way to the backend. Every call is answered exactly once, on the main thread and within <see cref="BackendSettings.CallLimit"/>; a refused login within
/// twice that.
/// </summary>
public interface IBackendClient
{
    /// <summary>A login has succeeded, and the backend has not ended its session since.</summary>
    bool IsAuthenticated { get; }

    /// <summary>Who the player is at the backend. Opens nothing.</summary>
    string StoredProfileId { get; set; }

    /// <summary>What makes this device that player. Whoever has it is the player.</summary>
    string StoredAnonymousId { get; set; }

    /// <summary>How the last login was made, empty before the first.</summary>
    string StoredAuthenticationType { get; set; }

    void Init(ConnectorSettings settings);

    /// <param name="arguments">An object whose properties are named as the operation wants them.</param>
    /// <param name="onSuccess">Gets the answer as JSON.</param>
    void Call(string service, string operation, object arguments, Action<string> onSuccess, BackendFailure onFailure);
}
