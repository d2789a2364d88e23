namespace QN.Backend;

/// <summary>One row of a page of things that the backend keeps.</summary>
public sealed record CustomEntity<T>(string? entityId = null, int version = 0, string? ownerId = null, T? data = default);
