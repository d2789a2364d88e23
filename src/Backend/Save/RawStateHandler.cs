/*
 * Turns the backend's raw answer about a stored game into a typed response, leaving the making of
 * the body to a subclass. HandleJson first builds the outer records around an empty body, then
 * passes them with the body's raw JSON to CreateStateFromContainerWithMigration, and at last
 * resolves the call with the container that this gives back.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace QN.Backend;

/// <summary>Reads a stored game by hand, where one of an older form has to be made new first.</summary>
public abstract class RawStateHandler<TContainer>(LibraryJsonSerializer serializer)
{
    public void HandleJson(ApiCallHelper<DataResponse<GetSingletonData<StateStorage<TContainer>>>> answer, string json)
    {
        (DataResponse<GetSingletonData<StateStorage<TContainer>>> response, JObject? body) = CreateOuterContainer(json);
        TContainer state = CreateStateFromContainerWithMigration(response, body);
        // The records are copied from the inside out, since only the innermost one changes:
        // storage gets the new body, then its two wrappers follow.
        if (response.data?.data is { } storage)
            response = response with { data = response.data with { data = storage with { body = state } } };
        answer.ResolveSkipDirectParsing(response);
    }

    /// <param name="body">The stored game. Null when there is none.</param>
    protected abstract TContainer CreateStateFromContainerWithMigration(
        DataResponse<GetSingletonData<StateStorage<TContainer>>> response, JObject? body);

    protected abstract TContainer CreateEmptyContainer();

    private (DataResponse<GetSingletonData<StateStorage<TContainer>>> Response, JObject? Body) CreateOuterContainer(string json)
    {
        JsonTokenizeResult result = JsonLibraryUtils.TokenizeStateJson(serializer, json, true, out JObject? root);
        if (result != JsonTokenizeResult.Success)
            throw new JsonException($"RawStateHandler.CreateOuterContainer: failed to tokenize state with result {result}");
        JToken? entity = root!["data"];
        JToken? storage = entity?["data"];
        // Absent fields do not fail: a missing stateVersion reads as 0, a missing entity version
        // or status as -1.
        var state = new StateStorage<TContainer>((string?)storage?["clientVersion"], (int?)storage?["stateVersion"] ?? 0, CreateEmptyContainer());
        var data = new GetSingletonData<StateStorage<TContainer>>((string?)entity?["entityId"], (int?)entity?["version"] ?? -1, state);
        // A body that is absent or no JSON object, such as a plain string, comes out as null.
        return (new DataResponse<GetSingletonData<StateStorage<TContainer>>>(data, (int?)root["status"] ?? -1), storage?["body"] as JObject);
    }
}
