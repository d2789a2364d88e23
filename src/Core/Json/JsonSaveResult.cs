namespace QN.Utils.JsonUtils;

public sealed class JsonSaveResult : CustomResult
{
    private JsonSaveResult(bool success, Exception? exception) : base(success, exception) { }

    public static JsonSaveResult Saved() => new(true, null);

    public static JsonSaveResult Failed(Exception error) => new(false, error);
}
