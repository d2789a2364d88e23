namespace QN.Backend;

/// <summary>Turns calls to the backend into promises. What fails ends in an exception whose class says why.</summary>
public sealed class ApiCallRunner(IJsonSerializer serializer)
{
    public IJsonSerializer Serializer => serializer;

    private static IBackendClient Client => BrainCloudWrapperHolder.Instance;

    /// <summary>The short form for most operations: gives the "data" of the answer, or null when it has none.</summary>
    public async Promise<T?> Get<T>(string service, string operation, object arguments) =>
        (await Call<DataResponse<T>>(service, operation, arguments)).data;

    /// <summary>The same for what only has to be done.</summary>
    public Promise Do(string service, string operation, object arguments) => Call<object>(service, operation, arguments).Then(static _ => { });

    public Promise<T> Call<T>(string service, string operation, object arguments, bool reportParseErrors = true) =>
        Call<T>(service, operation, answer => Client.Call(service, operation, arguments, answer.Resolve, answer.Reject), reportParseErrors);

    public Promise<T> Call<T>(string className, string methodName, Action<ApiCallHelper<T>> init, bool reportParseErrors)
    {
        var promise = new Promise<T>();
        Call(promise, className, methodName, init, reportParseErrors);
        return promise;
    }

    /// <param name="init">Makes one call to the backend, and has it answer to the helper.</param>
    public void Call<T>(Promise<T> promise, string className, string methodName, Action<ApiCallHelper<T>> init, bool reportParseErrors) =>
        init(new ApiCallHelper<T>(serializer, className, methodName, promise, reportParseErrors));
}
