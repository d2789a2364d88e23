namespace QN.Backend;

/// <summary>Something that the backend keeps once for each player.</summary>
/// <param name="version">Grows with every write. Whoever writes names the one that was read.</param>
public sealed record GetSingletonData<T>(string? entityId = null, int version = 0, T? data = default)
{
    public override string ToString() => $"entityId: {entityId}, version: {version}, data: {data}";
}
