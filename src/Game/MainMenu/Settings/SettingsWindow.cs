/*
 * Connects the settings to the controllers behind them: the toggles write to the sound controller,
 * and most buttons open another window. ShowAccount brings the parts that depend on the login up
 * to date, once in Init and again at each login or logout, anonymous or authorized. It also renews
 * _playerId, which the about window and the copy button use. SaveProgress is a view inside this
 * window, so Init and Deinit here start and end it too.
 */
namespace Tillory.MainMenu;

/// <summary>What the player may choose, and the ways to what is not the game itself.</summary>
[WindowContent(WindowContentType.MainMenu)]
public sealed class SettingsWindow : BaseWindow
{
    private const string Texts = "MainMenu.SettingsWindow.";

    private GameState _state = null!;
    private MainMenuWindowsHelper _windows = null!;
    private string _playerId = "";

    public required Toggle SoundToggleButton { get; init; }
    public required Toggle MusicToggleButton { get; init; }
    public required Button LanguageButton { get; init; }
    public required Button AboutButton { get; init; }

    /// <summary>There only if somebody would answer.</summary>
    public required Button HelpButton { get; init; }

    public required Button ExitButton { get; init; }

    public required SaveProgressView SaveProgress { get; init; }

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
        // Needed before the toggles are set: if setting IsOn raises Changed, the handlers from
        // OnCreated write through _state.
        _state = state;
        SoundToggleButton.IsOn = state.SoundController.IsSoundEnabled;
        MusicToggleButton.IsOn = state.SoundController.IsMusicEnabled;
        Listen(LanguageButton, windows.TryShowLanguageWindow);
        // The lambda reads the id at the tap, so a login or logout while the settings are open
        // counts.
        Listen(AboutButton, () => windows.TryShowAboutWindow(_playerId));
        Listen(HelpButton, Help);
        HelpButton.Node.Active = CustomerSupport.IsThere;
        Listen(ExitButton, windows.TryShowQuitGameWindow);
        Listen(LogOutButton, LogOut);
        Listen(DeleteProfileButton, windows.TryShowProfileDeleteWindow);
        Listen(CopyPlayerIdButton, CopyPlayerId);
        // Puts back the prompt, which CopyPlayerId replaces with the "Copied" text.
        TapToCopyText.SetText(Texts + "TapToCopy");
        VersionsText.Text = $"bv: {ProjectContextResolver.Version.ClientVerString}\ncv: {state.VersionController.ConfigVersion}";
        Listen(Cloud.OnAuthorizedLogin, _ => ShowAccount());
        Listen(Cloud.OnAnonymousLogin, _ => ShowAccount());
        Listen(Cloud.OnAuthorizedLogout, ShowAccount);
        Listen(Cloud.OnAnonymousLogout, ShowAccount);
        // The events tell of changes only, so the present login has to be shown by a direct call.
        ShowAccount();
        SaveProgress.Init(windows, state.CloudController, state.StateController, state.DefsController);
        Controller.Show();
    }

    public override void Deinit() => SaveProgress.Deinit();

    protected override void OnCreated()
    {
        // Added with += and not with Listen, hence outside Init, where a second call would add a
        // second handler. The lambdas read _state when they run, so they use the one from the
        // latest Init.
        SoundToggleButton.Changed += isOn => _state.SoundController.IsSoundEnabled = isOn;
        MusicToggleButton.Changed += isOn => _state.SoundController.IsMusicEnabled = isOn;
    }

    private void ShowAccount()
    {
        AccountRoot.Active = Cloud.IsAuthorizedLoggedIn;
        DeleteProfileButton.Node.Active = _state.DefsController.GetFeature(FeatureNames.DeleteProfile);
        // Either kind of login gives an id. With neither it is empty, which hides the id here and
        // in AboutWindow.
        _playerId = Cloud.IsAuthorizedLoggedIn || Cloud.IsAnonymousLoggedIn ? Cloud.UserId : "";
        PlayerIdRoot.Active = _playerId.Length > 0;
        PlayerIdText.SetTextFormat(Texts + "PlayerId", _playerId);
    }

    private void CopyPlayerId()
    {
        Clipboard.Text = _playerId;
        TapToCopyText.SetText(Texts + "Copied");
    }

    /// <summary>
    /// Does not log out by itself: LogoutWarningWindow does that after the player confirms. While
    /// the login cannot be changed, the player gets the same message as in SaveProgressView.LogIn.
    /// </summary>
    private void LogOut()
    {
        if (Cloud.CanStartLoginChange) _windows.TryShowLogoutWarningWindow();
        else _windows.TryShowInformationWindow("Common.InformationWindow.CantChangeLogin.Title", "Common.InformationWindow.CantChangeLogin.Message");
    }

    private void Help()
    {
        EventManager.Fire<IAnalyticsEvent>(new HelpButtonClicked());
        // The letter is the second choice, tried when the FAQ call answers false.
        if (!_state.HelpshiftController.TrySafeShowFaq()) CustomerSupport.TryWriteLetter(_state);
    }
}
