namespace QN.Utils.Encoding;

/// <summary>A decoded text, or why there is none.</summary>
public sealed class EncodingResult : CustomResult
{
    private EncodingResult(bool success, string value, Exception? exception) : base(success, exception) => Value = value;

    /// <summary>Empty after a failure.</summary>
    public string Value { get; }

    public static EncodingResult Encoded(string value) => new(true, value, null);

    public static EncodingResult Failed(Exception exception) => new(false, "", exception);
}
