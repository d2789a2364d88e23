namespace QN.Backend;

/// <summary>Takes the two possible answers of one call.</summary>
public readonly record struct ApiCallHelper<T>(
    IJsonSerializer Serializer, string ClassName, string MethodName, Promise<T> Promise, bool ReportParseErrors)
{
    public void Resolve(string json)
    {
        if (TryResolve(json)) return;
        Log.TraceErrorFormat(LogTag.BrainCloud, "{0}.{1}: trying to resolve non-pending promise (state: {2})", ClassName, MethodName, Promise.State);
    }

    public bool TryResolve(string json)
    {
        if (!Promise.IsPending) return false;
        try
        {
            T result = Serializer.ToObject<T>(json, true)!;
            Promise.Resolve(result);
        }
        catch (Exception exception) when (Promise.IsPending)
        {
            var failure = new BrainCloudParseException(ClassName, MethodName, json, exception);
            Promise.Reject(failure);
            if (ReportParseErrors) Log.TraceException(failure);
        }
        return true;
    }

    /// <summary>For who has read the answer without our help.</summary>
    public void ResolveSkipDirectParsing(T result)
    {
        if (Promise.IsPending) Promise.Resolve(result);
    }

    public void Reject(int status, int code, string error)
    {
        if (!TryReject(status, code, error))
            Log.TraceErrorFormat(LogTag.BrainCloud, "{0}.{1}: trying to reject non-pending promise (state: {2})", ClassName, MethodName, Promise.State);
        EventManager.Fire(new BrainCloudRequestError(status, code, error));
    }

    public bool TryReject(int status, int code, string error)
    {
        if (!Promise.IsPending) return false;
        Promise.Reject(ExceptionFactory.Create(ClassName, MethodName, status, code, error));
        return true;
    }
}
