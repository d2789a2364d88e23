using System.Runtime.ExceptionServices;

namespace QN.Backend;

/// <summary>Runs scripts of ours that lie at the backend. One may run and still say that it failed.</summary>
public sealed class ScriptRunner(IJsonSerializer serializer, ApiCallRunner api)
{
    private const string Service = "BrainCloudScript";
    private const string Operation = "RunScript";

    /// <summary>For a script that only says how it went.</summary>
    public async Promise RunScript(string scriptName, object arguments)
    {
        try
        {
            DataResponse<ScriptResult<ScriptResponse>> answer = await Call<ScriptResponse>(scriptName, arguments);
            if (!answer.data!.success) throw Fail(answer.status, ReasonCodes.None, "Failed response");
            ScriptResponse response = answer.data.response!;
            if (!IsGood(response.status)) throw Fail(response.status, response.reason_code, response.status_message);
        }
        catch (BrainCloudParseException exception)
        {
            ThrowUnlessSucceeded(exception);
        }
    }

    /// <summary>For a script that answers something. Null when it succeeded, but gave another kind of answer.</summary>
    public async Promise<T?> RunDataScript<T>(string scriptName, object arguments)
    {
        try
        {
            DataResponse<ScriptResult<T>> answer = await Call<T>(scriptName, arguments);
            return answer.data!.success && IsGood(answer.status) ? answer.data.response : throw Fail(answer.status, ReasonCodes.None, "Failed response");
        }
        catch (BrainCloudParseException exception)
        {
            ThrowUnlessSucceeded(exception);
            return default;
        }
    }

    private static bool IsGood(int status) => status is 0 or >= 200 and <= 299;

    private static BrainCloudException Fail(int status, int code, string? error) => new(Service, Operation, status, code, error);

    private Promise<DataResponse<ScriptResult<T>>> Call<T>(string scriptName, object arguments) =>
        api.Call<DataResponse<ScriptResult<T>>>(Service, Operation,
            new { scriptName, jsonParameters = serializer.ToJson(arguments, false) }, reportParseErrors: false);

    // A script may answer with a plain text where a record is expected.
    private void ThrowUnlessSucceeded(BrainCloudParseException exception)
    {
        if (!serializer.TryParse(exception.Json, out DataResponse<ScriptResult<string>>? answer)) ExceptionDispatchInfo.Throw(exception);
        if (answer?.data is not { success: true }) throw Fail(-1, ReasonCodes.None, answer?.data?.response);
    }
}
