using System.Xml;

namespace Tillory.Core.Controller;

/// <summary>Keeps the copy of the saved game that lies in the cloud.</summary>
public sealed class PlayerStateController(ISavedGame owner, DefsController defs, CloudController cloud)
    : RecordController<PlayerStateControllerState>(owner)
{
    public override string Name => "player_state";

    /// <summary>The last upload is long enough ago.</summary>
    public bool IsAllowedByTime => true;

    public EventBus OnUploadComplete { get; } = new();

    public bool IsInProgress => false;

    /// <summary>The cloud has answered, and nobody has looked at it yet.</summary>
    public bool HasResult => false;

    /// <summary>Null before the first since the last login.</summary>
    public DateTime? LastSuccessfulUpdateTime => null;

    /// <summary>The player has got what the first login brings.</summary>
    public bool LoginRewardReceived
    {
        get => Saved.LoginRewardReceived;
        set
        {
            Saved.LoginRewardReceived = value;
            Owner.Save();
        }
    }

    public void TryHandleStateResult() { }

    /// <summary>For testers: the saved game of now takes the place of the cloud's copy, whatever that is.</summary>
    public void ResetRemoteState()
    {
        if (Owner.SaveGlobal() is { } document) Upload(document, important: true, forceReplace: true);
        else Log.TraceError(LogTag.BrainCloud, "ResetRemoteState: failed to save state");
    }

    /// <param name="forceReplace">Whatever the cloud has gives way.</param>
    public void Upload(XmlDocument document, bool important, bool forceReplace) { }
}
