namespace QN.Utils.JsonUtils;

/// <summary>A loaded JSON file, or why there is none.</summary>
public sealed class JsonLoadResult : CustomResult
{
    private JsonLoadResult(JsonLoadResultType type, IJsonPayload? document, Exception? exception) : base(type == JsonLoadResultType.Loaded, exception)
    {
        Type = type;
        Document = document;
    }

    public JsonLoadResultType Type { get; }

    public IJsonPayload? Document { get; }

    public static JsonLoadResult Loaded(IJsonPayload document) => new(JsonLoadResultType.Loaded, document, null);

    public static JsonLoadResult Failed(Exception error) => new(JsonLoadResultType.Failed, null, error);

    public static JsonLoadResult NotFound(Exception? error = null) => new(JsonLoadResultType.NotFound, null, error);

    public static JsonLoadResult Invalid(Exception error) => new(JsonLoadResultType.Invalid, null, error);

    public override string ToString() => $"Type: {Type}, Document: {Document}, Exception: {Exception}";
}
