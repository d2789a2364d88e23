/*
 * Tells the caller of UploadState how the upload ended and what to do with its own game and
 * version number.
 */
namespace QN.Backend;

/// <param name="NewVersion">Of what is stored now.</param>
/// <param name="RemoteState">The stored game, when it has won.</param>
public readonly record struct StateUploadResult<TContainer>(StateUploadStatus Status, int NewVersion, TContainer? RemoteState)
{
    /// <summary>
    /// A default value has the status Unspecified; UploadState returns one when it is called too
    /// soon.
    /// </summary>
    public bool IsValid => Status != StateUploadStatus.Unspecified;
    public bool ShouldReplace => Status == StateUploadStatus.ConflictResolvedByRemote;
    public bool IsFromFuture => Status is StateUploadStatus.FutureClientVersion or StateUploadStatus.FutureStateVersion;
    /// <summary>
    /// The results from the future are left out because they carry version 0, not a stored one.
    /// </summary>
    public bool CanUpdateLocalVersion => Status is StateUploadStatus.Updated or StateUploadStatus.ConflictResolvedByLocal;

    public override string ToString() => $"Status: {Status}, NewVersion: {NewVersion}, RemoteState: {RemoteState}";
}
