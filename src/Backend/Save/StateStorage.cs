namespace QN.Backend;

/// <summary>The saved game as it lies at the backend.</summary>
/// <param name="clientVersion">Of the program that wrote it.</param>
/// <param name="stateVersion">The format of the saved game.</param>
public sealed record StateStorage<TContainer>(string? clientVersion = null, int stateVersion = 0, TContainer? body = default)
{
    public override string ToString() => $"clientVersion: {clientVersion}, stateVersion: {stateVersion}, body: {body}";
}
