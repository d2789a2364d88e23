namespace QN.Backend;

/// <param name="RemoteState">Null when nothing is stored.</param>
public sealed record DownloadStateResult<TContainer>(StateStorage<TContainer>? RemoteState, int EntityVersion);
