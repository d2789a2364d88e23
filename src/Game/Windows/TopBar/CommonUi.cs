/*
 * Moves the plates for money, lives and event time as one and switches their common node on and
 * off. Two flags hold the bar active: the scene sets one through IsActiveExt, reward windows set
 * the other through the window events. The node goes inactive only when both are off. Init has to
 * run first, because it fills the array that the showing and hiding methods walk through.
 */
namespace Tillory.Ui;

/// <summary>
/// The bar above every scene that shows lives and money. A scene switches it on; for rewards it comes by itself, so that the player sees them arrive.
/// </summary>
[WindowContent(WindowContentType.Common)]
public sealed class CommonUi : BaseCommonUi
{
    private BaseCommonUiComponent[] _components = [];
    private bool _isActiveExt, _isActiveInt, _delayedHide;
    /// <summary>
    /// Counts the open reward windows that appeared while no shop was open. The bar leaves with the
    /// last of them: with two open, hiding one leaves 1 and the bar stays.
    /// </summary>
    private int _showWindowActive;

    public required SoftView SoftView { get; init; }
    public required LivesView LivesView { get; init; }
    public required StrikeEventTimerView StrikeEventTimerView { get; init; }

    /// <summary>Where flying coins land.</summary>
    public required Node SoftCounterRootTarget { get; init; }

    public required Node LivesCounterRootTarget { get; init; }
    public required CollectManager CollectManager { get; init; }
    public required SoundClip OnBalanceChangeSound { get; init; }

    /// <summary>Is there also where the bar is not.</summary>
    public required Template AchievementBanner { get; init; }

    /// <inheritdoc cref="AchievementBanner"/>
    public required Template SaveSign { get; init; }

    public BaseWindowsHelper WindowHelper { get; private set; } = null!;

    /// <summary>The scene wants the bar.</summary>
    public bool IsActiveExt
    {
        get => _isActiveExt;
        set
        {
            if (_isActiveExt == value) return;
            _isActiveExt = value;
            // While a reward holds the bar, the scene's wish is only noted here; LeaveAfterReward
            // reads it once the last reward window is gone.
            if (!_isActiveInt) SetVisible(value);
        }
    }

    /// <summary>Where the play button stands, for windows that lead the eye to it.</summary>
    public Node? PlayButtonRoot => OverridePlayButtonRoot ?? CachedPlayButtonRoot;

    public Node? CachedPlayButtonRoot { get; set; }
    public Node? OverridePlayButtonRoot { get; set; }

    private bool IsActive => _isActiveExt || _isActiveInt;

    public override void Init(WindowManager windowManager)
    {
        GameState state = GameState.Instance;
        WindowHelper = new CommonWindowHelper(windowManager);
        SoftView.Init(WindowHelper.TryShowShopWindow, windowManager, state.BalanceController);
        LivesView.Init(WindowHelper, windowManager, state.SpriteSetupController.SharedSpriteSetup!, state.LivesController);
        StrikeEventTimerView.CommonInit(windowManager);
        CollectManager.Init(SoftCounterRootTarget, LivesCounterRootTarget, state.SpriteSetupController.SharedSpriteSetup!);
        AchievementBanner.Create(Node.Parent).Get<AchievementBanner>()!.Init(state.AchievementsController, state.LevelController);
        SaveSign.Create(Node.Parent);
        // Has to be filled before ForceHide, which would otherwise walk an empty array and leave
        // the plates where they stood.
        _components = [SoftView, LivesView, StrikeEventTimerView];
        ForceHide();
        Listen<DialogStarted>(_ => Hide());
        Listen<DialogFinished>(_ => Show());
        Listen<WindowStateChanged>(OnWindowStateChanged);
        Listen<BalanceChanged>(_ => SoundHelper.PlayUi(OnBalanceChangeSound));
    }

    public void Show() => ForActive(static part => part.Show());

    public void Hide() => ForActive(static part => part.Hide());

    public void ForceShow() => Array.ForEach(_components, static part => part.ForceShow());

    public void ForceHide() => Array.ForEach(_components, static part => part.ForceHide());

    public override void OnSceneLoad(SceneName sceneName)
    {
        // Drops the old scene's wish, so that the next scene has to ask for the bar anew.
        IsActiveExt = false;
        Array.ForEach(_components, part => part.OnSceneLoad(sceneName));
    }

    private void ForActive(Action<BaseCommonUiComponent> action)
    {
        if (IsActive) Array.ForEach(_components, action);
    }

    private void SetVisible(bool visible)
    {
        Node.Active = visible;
        if (visible) ForceShow();
        else ForceHide();
        EventManager.Fire(new CommonUiShown(visible));
    }

    private void OnWindowStateChanged(WindowStateChanged change)
    {
        // Over the shop the bar is there already.
        bool pulls = change.Window.Window is RewardWindow && !WindowHelper.HasActiveWindow<ShopWindow>();
        if (change.State == WindowState.Appear)
        {
            if (pulls) ComeForReward();
            Array.ForEach(_components, static part => part.OnAnyWindowShownChanged(true));
        }
        else if (change.State == WindowState.Hidden)
        {
            // The count is tested before it is lowered: a reward window that opened over the shop
            // was not counted, yet may be hidden after the shop has closed.
            if (pulls && _showWindowActive > 0 && --_showWindowActive == 0) LeaveAfterReward();
            Array.ForEach(_components, part => part.OnAnyWindowShownChanged(WindowHelper.HasWindows));
        }
    }

    private void ComeForReward()
    {
        _showWindowActive++;
        if (!IsActive)
        {
            _isActiveInt = true;
            SetVisible(true);
            // SetVisible has just put the plates at their shown places. They are set back outside
            // so that Show has a way to slide them in.
            ForceHide();
            Show();
        }
        else if (_delayedHide)
        {
            Show();
        }
    }

    private void LeaveAfterReward()
    {
        // If the scene wants the bar by now, it stays where it is and only the reward's hold ends.
        if (_isActiveExt) _isActiveInt = false;
        else SlideOutAndDeactivate();
    }

    private void SlideOutAndDeactivate()
    {
        // _isActiveInt stays true during the slide, which keeps the node active until the plates
        // are outside. The mark lets a reward that comes meanwhile turn them round.
        _delayedHide = true;
        Promise.All(_components.Select(static part => part.PromiseHide())).Then(() =>
        {
            _delayedHide = false;
            // A reward window that opened during the slide has raised the count again, so the bar
            // must not be switched off under it.
            if (_showWindowActive > 0 || !_isActiveInt) return;
            _isActiveInt = false;
            if (!_isActiveExt) SetVisible(false);
        });
    }
}

/// <summary>The bar with the player's money and lives has come to a scene, or has left it.</summary>
public readonly record struct CommonUiShown(bool IsShown);
