namespace QN.Backend;

/// <summary>The session was ended by another login.</summary>
public sealed class PlayerSessionLoggedOutException(string className, string methodName, int status, int code, string error)
    : BrainCloudException(className, methodName, status, code, error);
