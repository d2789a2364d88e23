namespace QN.Backend;

/// <summary>The session has been idle for too long.</summary>
public sealed class SessionExpiredException(string className, string methodName, int status, int code, string error)
    : BrainCloudException(className, methodName, status, code, error);
