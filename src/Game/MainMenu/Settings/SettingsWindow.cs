namespace Tillory.MainMenu;

/// <summary>What the player may choose, and the ways to what is not the game itself.</summary>
public sealed class SettingsWindow : BaseWindow
{
    private const string Texts = "MainMenu.SettingsWindow.";

    private GameState _state = null!;
    private MainMenuWindowsHelper _windows = null!;
    private string _playerId = "";

    public required Toggle SoundToggle { get; init; }
    public required Toggle MusicToggle { get; init; }
    public required Button LanguageButton { get; init; }
    public required Button AboutButton { get; init; }

    /// <summary>There only if somebody would answer.</summary>
    public required Button HelpButton { get; init; }

    public required Button ExitButton { get; init; }

    /// <summary>For players who are logged in with an account of their own.</summary>
    public required Node AccountRoot { get; init; }

    public required Button LogOutButton { get; init; }
    public required Button DeleteProfileButton { get; init; }
    public required Node PlayerIdRoot { get; init; }
    public required LocaleTextDynamic PlayerIdText { get; init; }
    public required Button CopyPlayerIdButton { get; init; }
    public required LocaleTextDynamic TapToCopyText { get; init; }
    public required Label VersionsText { get; init; }

    private CloudController Cloud => _state.CloudController;

    public void Init(MainMenuWindowsHelper windows, GameState state)
    {
        _windows = windows;
        _state = state;
        SoundToggle.IsOn = state.SoundController.IsSoundEnabled;
        MusicToggle.IsOn = state.SoundController.IsMusicEnabled;
        SoundToggle.Changed += isOn => state.SoundController.IsSoundEnabled = isOn;
        MusicToggle.Changed += isOn => state.SoundController.IsMusicEnabled = isOn;
        LanguageButton.Clicked += windows.TryShowLanguageWindow;
        AboutButton.Clicked += () => windows.TryShowAboutWindow(_playerId);
        HelpButton.Clicked += Help;
        HelpButton.Node.Active = Configs.Current.SupportEmail.Length > 0;
        ExitButton.Clicked += windows.TryShowQuitGameWindow;
        LogOutButton.Clicked += LogOut;
        DeleteProfileButton.Clicked += windows.TryShowProfileDeleteWindow;
        CopyPlayerIdButton.Clicked += CopyPlayerId;
        TapToCopyText.SetText(Texts + "TapToCopy");
        VersionsText.Text = $"bv: {FarmContext.Version.ClientVerString}\ncv: {state.VersionController.ConfigVersion}";
        Cloud.OnAuthorizedLogin.Subscribe(this, OnLogin);
        Cloud.OnAnonymousLogin.Subscribe(this, OnLogin);
        Cloud.OnAuthorizedLogout.Subscribe(this, ShowAccount);
        Cloud.OnAnonymousLogout.Subscribe(this, ShowAccount);
        ShowAccount();
        Controller.Show();
    }

    public override void Deinit()
    {
        Cloud.OnAuthorizedLogin.Unsubscribe(OnLogin);
        Cloud.OnAnonymousLogin.Unsubscribe(OnLogin);
        Cloud.OnAuthorizedLogout.Unsubscribe(ShowAccount);
        Cloud.OnAnonymousLogout.Unsubscribe(ShowAccount);
        SoundToggle.RemoveAllListeners();
        MusicToggle.RemoveAllListeners();
        foreach (Button button in (Button[])[LanguageButton, AboutButton, HelpButton, ExitButton, LogOutButton, DeleteProfileButton, CopyPlayerIdButton])
            button.RemoveAllListeners();
    }

    private void OnLogin(bool success) => ShowAccount();

    private void ShowAccount()
    {
        AccountRoot.Active = Cloud.IsAuthorizedLoggedIn;
        DeleteProfileButton.Node.Active = _state.DefsController.GetFeature(FeatureNames.DeleteProfile);
        _playerId = Cloud.IsAuthorizedLoggedIn || Cloud.IsAnonymousLoggedIn ? Cloud.UserId : "";
        PlayerIdRoot.Active = _playerId.Length > 0;
        PlayerIdText.SetTextFormat(Texts + "PlayerId", _playerId);
    }

    private void CopyPlayerId()
    {
        Clipboard.Text = _playerId;
        TapToCopyText.SetText(Texts + "Copied");
    }

    private void LogOut()
    {
        if (Cloud.CanStartLoginChange) _windows.TryShowLogoutWarningWindow();
        else _windows.TryShowInformationWindow("Common.InformationWindow.CantChangeLogin.Title", "Common.InformationWindow.CantChangeLogin.Message");
    }

    /// <summary>Leads to our support, or opens a letter that tells us what we would ask first.</summary>
    private void Help()
    {
        FarmContext.Instance.GameAnalytics.Amplitude.LogEvent("support_button");
        if (_state.HelpshiftController.TrySafeShowFaq()) return;
        string subject = $"Tillory: (v{FarmContext.Version.ClientVerString}),(cv{_state.VersionController.ConfigVersion}),"
            + $"(L{_state.ProgressController.NextRegularLevelId.GlobalIndex})";
        if (_playerId.Length > 0) subject += $",(ID:{_playerId},{(Cloud.IsAuthorizedLoggedIn ? "auth" : "anon")})";
        if (_state.ABTestController.ActiveTestGroups is { Length: > 0 } groups) subject += $",(AB:{groups})";
        Links.OpenMail(Configs.Current.SupportEmail, subject);
    }
}
