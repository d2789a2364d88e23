namespace QN.Backend;

/// <summary>Somebody else has written since we read.</summary>
public sealed class EntityVersionMismatchException(string className, string methodName, int status, int code, string error)
    : BrainCloudException(className, methodName, status, code, error);
