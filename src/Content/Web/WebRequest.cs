namespace QN.Web;

/// <summary>What a send answers: a name for the request on its way. The default value names none.</summary>
public readonly record struct WebRequest(HttpExchange? Exchange)
{
    internal const string Transport = "HttpClient";

    public bool IsValid => Exchange != null;

    public string Mode => IsValid ? Transport : "";

    public string Url => Exchange?.Url ?? "";

    public override string ToString() => $"IsValid: {IsValid}, Mode: '{Mode}', Url: '{Url}'";
}
