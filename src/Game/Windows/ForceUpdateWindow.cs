namespace Tillory.Ui;

/// <summary>This client is too old; there is no way past it but an update.</summary>
[WindowContent(WindowContentType.ForceUpdate)]
public sealed class ForceUpdateWindow : BaseWindow, IUpdate, IDrawGui
{
    private const string Texts = "Common.ForceUpdateWindow.";

    private string _storeLink = "";
    private bool _isSaveReset;

    public required LocaleTextDynamic MessageText { get; init; }

    /// <summary>For who finds the newest version on no page that the game knows.</summary>
    public required Node SourceText { get; init; }

    /// <summary>Opens that page, or closes the game where there is none.</summary>
    public required Button InstallButton { get; init; }

    public required LocaleTextDynamic InstallText { get; init; }

    public ForceUpdateReason Reason { get; private set; }

    private static GameState State => GameState.Instance;

    private bool HasPage => _storeLink.Length > 0;

    /// <param name="storeLink">The page where this machine gets the newest version. Empty when there is none.</param>
    public void Init(string storeLink, ForceUpdateReason reason)
    {
        _storeLink = storeLink;
        Reason = reason;
        MessageText.SetText(Texts + reason);
        SourceText.Active = !HasPage;
        InstallText.SetText(Texts + (HasPage ? "Install" : "Quit"));
        Listen(InstallButton, Install);
        Controller.Show();
    }

    public override void Deinit()
    {
        _storeLink = "";
        Reason = ForceUpdateReason.DeprecatedClientVersion;
    }

    /// <summary>There is nothing else to go back to.</summary>
    public override void OnBackButtonPressed() => App.Quit();

    public void Update()
    {
        if (_isSaveReset && !State.StateController.IsInProgress) Restart();
    }

    /// <summary>Testers need not wait for a newer version.</summary>
    void IDrawGui.DrawGui()
    {
        if (Configs.IsProd) return;
        Gui.Label(Row(0), $"Reason: {Reason}");
        if (Reason != ForceUpdateReason.SaveFromFuture) return;
        if (Gui.Button(Row(1), "Logout")) LogOut();
        if (Gui.Button(Row(2), "Reset save")) ResetSave();
    }

    private static Rect Row(int number) => new(0, number * 50, 400, 48);

    private void Install()
    {
        if (HasPage) Links.OpenPage(_storeLink);
        else App.Quit();
    }

    private void LogOut()
    {
        if (State.CloudController.IsAuthorizedLoggedIn) State.CloudController.AuthorizedLogout();
        else Log.TraceError(FarmLogTag.Behaviour, "ForceUpdateWindow.OnGUI: unsupported scenario – save from future when not auth logged in");
        Restart();
    }

    private void ResetSave()
    {
        ProjectContextResolver.DeviceStorage.DeleteAll();
        State.ResetProfile();
        State.Reload();
        State.StateController.ResetRemoteState();
        _isSaveReset = true;
    }

    private void Restart()
    {
        _isSaveReset = false;
        OnHide();
        FarmContext.Instance.LoadingService.LoadEntryPoint();
    }
}
