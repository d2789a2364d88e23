namespace QN.Backend;

/// <param name="success">The script ran to its end.</param>
public sealed record ScriptResult<T>(T? response = default, bool success = false);
