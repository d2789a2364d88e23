namespace QN.Backend;

public enum StateUploadStatus
{
    /// <summary>Nothing was done: the last upload is not long enough ago.</summary>
    Unspecified,

    Updated,

    /// <summary>The stored game was written by a newer program.</summary>
    FutureClientVersion,

    /// <summary>The stored game has a newer format.</summary>
    FutureStateVersion,

    ConflictResolvedByLocal,
    ConflictResolvedByRemote,
}
