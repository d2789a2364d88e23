/*
 * Shows either the number of lives with the time until the next one, or the time left of unlimited
 * lives. Changes of the lives redraw everything through Refresh, while the steady tick redraws
 * only the text and the plate's width. Lives that are only shown, not owned, are added to the
 * number and count for the button, but do not alter the controller. Init has to come before any
 * other call, since drawing reads the controller and the sprites.
 */
namespace Tillory.Ui;

/// <summary>The player's lives, the time until the next one, and the way to more.</summary>
public sealed class LivesView : BaseCommonUiComponent
{
    private const string LivesCountFull = "MainMenu.Common.Lives.Full";

    private LivesController _lives = null!;
    private SharedSpriteSetup _sprites = null!;
    private int _fakeAddLives;
    private bool _isButtonBlockedByWindow;

    /// <summary>
    /// The values serve as indexes into BackgroundWidths, from 0 for days to 4 for more than the
    /// usual number. Their order has to match that list, which needs an entry for each.
    /// </summary>
    private enum TextState
    {
        UnlimDays,
        UnlimHours,
        UnlimMinutes,
        Limited,
        OverLimit,
    }

    public required Image LivesIcon { get; init; }
    public required LocaleTextDynamic LivesText { get; init; }
    public required LivesBalanceAnimText LivesAnimText { get; init; }
    public required Button AddLivesButton { get; init; }
    public required Node Background { get; init; }

    /// <summary>The plate's width for days, hours and minutes of unlimited lives, for usual lives, and for more than usual.</summary>
    public required List<float> BackgroundWidths { get; init; }

    /// <summary>
    /// The first case that fits wins, so the longer spans are asked first: 25 hours left gives
    /// days, 90 minutes gives hours, 59 minutes gives minutes.
    /// </summary>
    private TextState State => _lives switch
    {
        { IsUnlimited: true, UnlimitedLivesLeft.TotalDays: >= 1 } => TextState.UnlimDays,
        { IsUnlimited: true, UnlimitedLivesLeft.TotalHours: >= 1 } => TextState.UnlimHours,
        { IsUnlimited: true } => TextState.UnlimMinutes,
        _ => _lives.Lives > _lives.MaxLives ? TextState.OverLimit : TextState.Limited,
    };

    public void Init(BaseWindowsHelper windows, WindowManager windowManager, SharedSpriteSetup sprites, LivesController lives)
    {
        CommonInit(windowManager);
        _sprites = sprites;
        _lives = lives;
        LivesAnimText.Init(lives.Lives);
        AddLivesButton.Clicked += () =>
        {
            // Asked again at the click, because a running lesson does not hide the button.
            if (!windows.HasWindows && !RunningLesson.IsActive) windows.TryShowBuyLivesWindow();
        };
        Refresh();
        Listen(lives.OnLivesTick, UpdateText);
        Listen(lives.OnLivesChanged, _ => Refresh());
        Listen(lives.OnUnlimitedLivesChanged, _ => Refresh());
    }

    /// <summary>Shows lives that the player is only just getting.</summary>
    public void SetFakeAddLives(int lives)
    {
        _fakeAddLives = lives;
        Refresh();
    }

    public override void Show()
    {
        base.Show();
        Refresh();
        LivesAnimText.ForceFinishAnim();
    }

    public override void OnSceneLoad(SceneName sceneName)
    {
        // Reset before the animation is finished, so that the number ends on the lives really
        // owned.
        SetFakeAddLives(0);
        LivesAnimText.ForceFinishAnim();
        ForceHide();
    }

    public override void OnAnyWindowShownChanged(bool isAnyWindowShown)
    {
        _isButtonBlockedByWindow = isAnyWindowShown;
        UpdateButton();
    }

    private void Refresh()
    {
        LivesIcon.Sprite = _sprites.GetSharedSprite(_lives.IsUnlimited ? SharedSpriteType.UnlimitedLives : SharedSpriteType.IconLives);
        UpdateButton();
        UpdateText();
    }

    /// <summary>
    /// Shown lives count as well: with 3 owned, 2 shown and a maximum of 5, the sum is not below
    /// the maximum and the button is hidden.
    /// </summary>
    private void UpdateButton() => AddLivesButton.Node.Active = _lives.Lives + _fakeAddLives < _lives.MaxLives && !_isButtonBlockedByWindow;

    private void UpdateText()
    {
        Background.AddRect().Width = BackgroundWidths[(int)State];
        LivesAnimText.Node.Active = LivesAnimText.IsActiveExt = !_lives.IsUnlimited;
        if (!_lives.IsUnlimited)
        {
            // Seconds are rounded up, so 59.2 reads as 60 and zero is not shown while time is
            // still left.
            if (_lives.IsMaxLives) LivesText.SetText(LivesCountFull);
            else LivesText.SetTextRaw(TimeDelta.FromSec(MathF.Ceiling((float)_lives.LivesDeliveryTimeLeft.TotalSeconds)).PrettyWithMinutes());
            LivesAnimText.UpdateLives(_lives.Lives + _fakeAddLives);
            return;
        }
        TimeDelta left = TimeDelta.FromSpan(_lives.UnlimitedLivesLeft);
        // Only whole days are named: 2 days and 5 hours reads as 2.
        if (State == TextState.UnlimDays) LivesText.SetTextFormat("Common.TimeDelta.PrettyShortDays", left.Span.Days);
        else LivesText.SetTextRaw(State == TextState.UnlimHours ? left.Pretty : left.PrettyWithMinutes());
    }
}
