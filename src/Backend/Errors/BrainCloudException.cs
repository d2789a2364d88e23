namespace QN.Backend;

/// <summary>The backend has refused a call, or did not get it.</summary>
public class BrainCloudException : Exception
{
    public BrainCloudException(string className, string methodName, int status, int code, string? error)
        : base($"BrainCloud: {className}.{methodName}: status: {status}, code: {code}, error: '{error}'")
    {
        Service = className;
        Status = status;
        Code = code;
        Error = error;
    }

    protected BrainCloudException(string message, Exception cause) : base(message, cause) { }

    public string Service { get; protected init; } = "";
    public int Status { get; }

    /// <summary>One of <see cref="ReasonCodes"/>, or another that the backend knows.</summary>
    public int Code { get; }

    public string? Error { get; protected init; }
}
