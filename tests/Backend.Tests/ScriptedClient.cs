namespace Tillory.Tests;

/// <summary>A backend that answers what the test says, at once. An operation without an answer stays open.</summary>
internal sealed class ScriptedClient : IBackendClient
{
    private readonly Dictionary<string, Queue<object>> _answers = [];

    public List<(string Operation, object Arguments)> Calls { get; } = [];
    public bool IsAuthenticated { get; set; }
    public string StoredProfileId { get; set; } = "";
    public string StoredAnonymousId { get; set; } = "";
    public string StoredAuthenticationType { get; set; } = "";

    public int Count(string operation) => Calls.Count(call => call.Operation == operation);

    /// <summary>The answers of one operation, in order. The last one goes on for ever.</summary>
    public ScriptedClient Answer(string operation, params object[] answers)
    {
        _answers[operation] = new Queue<object>(answers);
        return this;
    }

    public void Init(ConnectorSettings settings) { }

    public void Call(string service, string operation, object arguments, Action<string> onSuccess, BackendFailure onFailure)
    {
        Calls.Add((operation, arguments));
        if (!_answers.TryGetValue(operation, out Queue<object>? answers)) return;
        switch (answers.Count > 1 ? answers.Dequeue() : answers.Peek())
        {
            case string json:
                if (service == "BrainCloudWrapper") (IsAuthenticated, StoredProfileId) = (true, "p");
                onSuccess(json);
                break;
            case int code:
                onFailure(code == ReasonCodes.NetworkErrorTimeout ? 0 : 403, code, "no");
                break;
        }
    }
}
