namespace QN.Backend;

/// <summary>What a script answers that has nothing to tell but how it went.</summary>
public sealed record ScriptResponse(int status = 0, int reason_code = 0, string? status_message = null);
