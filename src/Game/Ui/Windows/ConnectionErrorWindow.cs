namespace Tillory.MainMenu;

/// <summary>
/// Something could not be loaded: there is no connection, or no room for it. After a failed change of scene it lies above the loading screen,
/// and its button starts the game anew.
/// </summary>
[WindowContent(WindowContentType.Common)]
public sealed class ConnectionErrorWindow : BaseWindow
{
    private const float VeilDelay = .7f, VeilAlpha = .7f, VeilShowTime = .5f, VeilHideTime = .2f;
    private const int AboveLoadingScreen = 30000;

    private Motion? _veil;
    private Action? _hideAction;
    private bool _important;

    public required LocaleTextDynamic TitleText { get; init; }
    public required LocaleTextDynamic MessageText { get; init; }

    /// <summary>What is shown when the connection is at fault.</summary>
    public required Node Plug { get; init; }

    /// <summary>What is shown when the disk is.</summary>
    public required Node Chests { get; init; }

    public required Button ContinueButton { get; init; }

    /// <summary>Darkens the loading screen; a click on it closes the window too.</summary>
    public required Button BackgroundButton { get; init; }

    public required Graphic Background { get; init; }

    /// <summary>Takes the window out of the order of all others.</summary>
    public required Canvas Canvas { get; init; }

    /// <param name="important">Nothing goes on before the player has closed it.</param>
    /// <param name="error">What went wrong, if that is known.</param>
    public void Init(bool important, Action? hideAction, Exception? error = null)
    {
        bool isDiskFull = error is CheckDiskSpaceException;
        string problem = "Common.ConnectionErrorWindow." + (isDiskFull ? "FullDisk" : "");
        TitleText.SetText(problem + "Title");
        MessageText.SetText(problem + "Message");
        Plug.Active = !isDiskFull;
        Chests.Active = isDiskFull;
        _important = important;
        _hideAction = hideAction;
        Listen(ContinueButton, OnHide);
        Listen(BackgroundButton, OnHide);
        BackgroundButton.Node.Active = important;
        Canvas.Layer = SortingLayer.LoadingAnim;
        Canvas.Order = AboveLoadingScreen;
        Canvas.OwnSorting = important;
        if (important)
        {
            _veil?.CompleteSilently();
            Background.Alpha = 0;
            _veil = Background.FadeTo(VeilAlpha, VeilShowTime).Delayed(VeilDelay);
        }
        Controller.Show();
    }

    public override void OnHide()
    {
        bool important = _important;
        Action? hideAction = _hideAction;
        _hideAction = null;
        hideAction?.Invoke();
        _veil?.CompleteSilently();
        _veil = Background.FadeTo(0, VeilHideTime);
        if (important) Controller.ForceHide();
        else base.OnHide();
    }

    public override void Deinit()
    {
        _important = false;
        _hideAction = null;
        _veil?.CompleteSilently();
        Canvas.OwnSorting = false;
    }
}
