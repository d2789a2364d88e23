namespace QN.Analytics.Custom;

/// <summary>
/// Keeps who the player is for the service. When the player turns out to be somebody else elsewhere, the service is told, and may give another id.
/// </summary>
public sealed class UserIdTracker(AnalyticsStateManager stateManager, Action<Guid> onUserIdChanged)
{
    private static readonly HashSet<string> ExternalUserIdProperties =
        ["advertising_id", "facebook_id", "apple_id", "braincloud_id", "google_play_id", "crashlytics_id"];

    public void TryMarkUserIdAsDirty(string name, string value)
    {
        CustomAnalyticsPersistentState state = stateManager.PersistentState;
        if (!ExternalUserIdProperties.Contains(name) || state.PermanentUserProperties.GetValueOrDefault(name) == value) return;
        state.PermanentUserProperties[name] = value;
        state.IsUserIdDirty = true;
        stateManager.RuntimeState.UserIdRevision++;
        stateManager.SavePersistentState();
    }

    public void AssignNewUserId(Guid userId)
    {
        stateManager.PersistentState.IsUserIdDirty = false;
        stateManager.PersistentState.UserId = userId;
        stateManager.RuntimeState.UserIdRevision++;
        stateManager.SavePersistentState();
        onUserIdChanged(userId);
    }
}
