namespace QN.Backend;

/// <summary>The backend does not speak to this program any more.</summary>
public sealed class ClientDisabledException(string className, string methodName, int status, int code, string error)
    : BrainCloudException(className, methodName, status, code, error);
