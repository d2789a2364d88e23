using System.Text.RegularExpressions;

namespace QN.Backend;

/// <summary>The answer does not look as it should.</summary>
public sealed partial class BrainCloudParseException : BrainCloudException
{
    public BrainCloudParseException(string className, string methodName, string json, Exception cause)
        : base($"BrainCloud: {className}.{methodName}: exception: {cause}, json: {HideSession(json)}", cause)
    {
        Service = className;
        Error = cause.Message;
        Json = json;
    }

    /// <summary>The whole answer. Not for the log: it may hold the session.</summary>
    public string Json { get; }

    private static string HideSession(string json) => SessionId().Replace(json, "$1\"***\"");

    [GeneratedRegex("""("sessionId"\s*:\s*)"(?:[^"\\]|\\.)*"?""")]
    private static partial Regex SessionId();
}
