namespace Tillory.MainMenu;

/// <summary>Offers to keep the farm online with an account of the player's own, which brings a present once. Desktops have no such accounts.</summary>
public sealed class SaveProgressView : GameComponent
{
    private const string SaveProgressRewardType = "SaveProgress", RewardSource = "fb_connection", CantChangeLogin = "Common.InformationWindow.CantChangeLogin.";

    /// <summary>Those on the screen. Only the newest gives the present.</summary>
    private static readonly List<SaveProgressView> Views = [];

    private BaseWindowsHelper _windows = null!;
    private GameState _state = null!;
    private bool _shouldGiveReward;

    static SaveProgressView() => World.Cleared += Views.Clear;

    public SaveProgressView() => Destroyed += Deinit;

    public required Node Root { get; init; }
    public required Label RewardSoftCountText { get; init; }
    public required Button SaveProgressButton { get; init; }

    private CloudController Cloud => _state.CloudController;
    private int RewardSoft => _state.DefsController.FacebookLoginRewardSoft;
    private bool IsRewardDue => Views.LastOrDefault() == this && Cloud.IsAuthorizedLoggedIn && !_state.StateController.LoginRewardReceived;

    /// <summary>The present of who logged in elsewhere, or where the present could not be shown. False when there is none.</summary>
    public static async Task<bool> TryGetLoginReward()
    {
        if (Views.LastOrDefault() is not { IsRewardDue: true } view) return false;
        await view.PlayRewardAnim();
        return true;
    }

    public void Init(BaseWindowsHelper windows, GameState state)
    {
        (_windows, _state) = (windows, state);
        Root.Active = state.DefsController.GetFeature(FeatureNames.Facebook) && !Cloud.IsAuthorizedLoggedIn;
        if (!state.DefsController.GetFeature(FeatureNames.Facebook)) return;
        RewardSoftCountText.Text = $"+{RewardSoft}";
        Listen(SaveProgressButton, LogIn);
        Listen(Cloud.OnAuthorizedLogin, _ => Root.Active = !Cloud.IsAuthorizedLoggedIn);
        Listen(Cloud.OnAuthorizedLogout, () => Root.Active = true);
        Listen(state.StateController.OnLastUpdatedVersionChanged, change =>
            _shouldGiveReward |= change is { LastUpdatedVersion: 1, ShouldReplace: false } && IsRewardDue);
        Views.Add(this);
    }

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
        else if (Cloud.IsAuthorizedLoggedIn)
        {
            Log.TraceError(FarmLogTag.Behaviour, "SaveProgressView.OnLoginClick: already logged in");
        }
        else if (!Cloud.CanStartLoginChange)
        {
            _windows.TryShowInformationWindow(CantChangeLogin + "Title", CantChangeLogin + "Message");
        }
        else
        {
            ShowBlockingLoginWindow().Forget(this);
            Cloud.PerformAuthorizedLogin();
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
        _state.StateController.LoginRewardReceived = true;
        return _windows.TryShowRewardWindowAsync(new RewardInfo { Soft = RewardSoft }, SaveProgressRewardType, RewardSource, RewardSource);
    }
}
