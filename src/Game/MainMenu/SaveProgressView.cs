/*
 * Offers a login with a reward, and pays that reward in one of two ways. LogIn opens a blocking
 * window and starts the login; a matching version change sets _shouldGiveReward, and the reward is
 * shown when the wait for that window ends. TryGetLoginReward serves a reward that is still due
 * without that path. The views share the static list Views, which they join in Init and leave in
 * Deinit, and its last entry is the one that can have a reward due.
 */
namespace Tillory.MainMenu;

/// <summary>Offers to keep the farm online with an account of the player's own, which brings a present once. Desktops have no such accounts.</summary>
public sealed class SaveProgressView : GameComponent
{
    private const string SaveProgressRewardType = "SaveProgress", RewardSource = PlayerStateController.FbRewardId;
    private const string CantChangeLogin = "Common.InformationWindow.CantChangeLogin.";

    /// <summary>Those on the screen. Only the newest gives the present.</summary>
    private static readonly List<SaveProgressView> Views = [];

    private BaseWindowsHelper _windows = null!;
    private CloudController _cloud = null!;
    private PlayerStateController _progress = null!;
    private DefsController _defs = null!;
    private bool _shouldGiveReward;

    /// <summary>
    /// The list is static and would otherwise keep views of a world that has been cleared.
    /// </summary>
    static SaveProgressView() => World.Cleared += Views.Clear;

    public SaveProgressView() => Destroyed += Deinit;

    public required Node Root { get; init; }
    public required Label RewardSoftCountText { get; init; }
    public required Button SaveProgressButton { get; init; }

    private int RewardSoft => _defs.FacebookLoginRewardSoft;
    private bool IsRewardDue => Views.LastOrDefault() == this && _cloud.IsAuthorizedLoggedIn && !_progress.LoginRewardReceived;

    /// <summary>The present of a player who logged in elsewhere, or where the present could not be shown. False when there is none.</summary>
    public static async Task<bool> TryGetLoginReward()
    {
        if (Views.LastOrDefault() is not { IsRewardDue: true } view) return false;
        await view.PlayRewardAnim();
        return true;
    }

    public void Init(BaseWindowsHelper windows, CloudController cloud, PlayerStateController progress, DefsController defs)
    {
        (_windows, _cloud, _progress, _defs) = (windows, cloud, progress, defs);
        Root.Active = defs.GetFeature(FeatureNames.Facebook) && !_cloud.IsAuthorizedLoggedIn;
        // With the feature off, Init adds no listeners and does not put the view in the list, so
        // it has no reward to give.
        if (!defs.GetFeature(FeatureNames.Facebook)) return;
        RewardSoftCountText.Text = $"+{RewardSoft}";
        Listen(SaveProgressButton, LogIn);
        Listen(_cloud.OnAuthorizedLogin, _ => Root.Active = !_cloud.IsAuthorizedLoggedIn);
        Listen(_cloud.OnAuthorizedLogout, () => Root.Active = true);
        // The |= keeps a true once it is set, so a later change that does not match cannot undo it
        // before the login window is done.
        Listen(progress.OnLastUpdatedVersionChanged, change =>
            _shouldGiveReward |= change is { LastUpdatedVersion: 1, ShouldReplace: false } && IsRewardDue);
        Views.Add(this);
    }

    /// <summary>
    /// Can run twice, from SettingsWindow.Deinit and on Destroyed, so the steps must bear
    /// repeating: Remove does nothing for a view that is no longer in the list.
    /// </summary>
    public void Deinit()
    {
        StopListening();
        _shouldGiveReward = false;
        Views.Remove(this);
    }

    private void LogIn()
    {
        if (!InternetConnection.IsAvailable)
        {
            _windows.TryShowConnectionErrorWindow();
        }
        else if (_cloud.IsAuthorizedLoggedIn)
        {
            Log.TraceError(FarmLogTag.Behaviour, "SaveProgressView.OnLoginClick: already logged in");
        }
        else if (!_cloud.CanStartLoginChange)
        {
            _windows.TryShowInformationWindow(CantChangeLogin + "Title", CantChangeLogin + "Message");
        }
        else
        {
            // Not awaited: the method runs up to its first wait, so the window is asked for before
            // the login starts, and the login then goes on while that wait lasts.
            ShowBlockingLoginWindow().Forget(this);
            _cloud.PerformAuthorizedLogin();
        }
    }

    private async Task ShowBlockingLoginWindow()
    {
        await _windows.TryShowBlockingLoginWindowAsync();
        if (!_shouldGiveReward) return;
        _shouldGiveReward = false;
        await PlayRewardAnim();
    }

    private Task PlayRewardAnim()
    {
        // Set before the window is asked for, so that IsRewardDue is false while the reward is
        // being shown and the other path cannot pay it again.
        _progress.LoginRewardReceived = true;
        return _windows.TryShowRewardWindowAsync(new RewardInfo { Soft = RewardSoft }, SaveProgressRewardType, RewardSource, RewardSource);
    }
}
