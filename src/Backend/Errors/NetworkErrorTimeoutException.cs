namespace QN.Backend;

/// <summary>No answer came, or one that is not the backend's.</summary>
public sealed class NetworkErrorTimeoutException(string className, string methodName, int status, int code, string error)
    : BrainCloudException(className, methodName, status, code, error);
