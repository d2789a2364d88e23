namespace Tillory.Events.Windows;

/// <summary>The player is about to give up a level of a road, and would have to begin again at the first.</summary>
[WindowContent(WindowContentType.StrikeFarm)]
public sealed class StrikeEventWarningWindow : BaseWindow
{
    private const string Texts = "Gameplay.StrikeEventWarningWindow.";

    private FarmManager _farmManager = null!;
    private FarmLevelExitWindowsManager _exitWindows = null!;
    private LevelLimitType _lossReason;
    private bool _isLevelLost, _staysInLevel;

    public required LocaleTextDynamic TitleText { get; init; }
    public required LocaleTextDynamic MessageText { get; init; }
    public required StrikeEventProgressBar ProgressBar { get; init; }
    public required Button ExitButton { get; init; }
    public required Button ContinueButton { get; init; }

    /// <param name="lossReason">What has lost the level; null for a level that could go on.</param>
    /// <param name="goBack">Opens the window from which the player came.</param>
    public void Init(LevelLimitType? lossReason, Action goBack, FarmManager farmManager,
        FarmLevelExitWindowsManager exitWindows, StrikeEventController strikeEvent)
    {
        _isLevelLost = lossReason != null;
        _lossReason = lossReason ?? LevelLimitType.None;
        _farmManager = farmManager;
        _exitWindows = exitWindows;
        _staysInLevel = false;
        // Who has won no level yet has nothing to lose.
        bool hasStreak = strikeEvent.ActiveEventCurLevelIndex > 0;
        string kind = hasStreak ? "" : "First";
        TitleText.SetText(Texts + "Title" + kind);
        MessageText.SetText(Texts + "Message" + kind);
        ProgressBar.Init(strikeEvent.ActiveEventCurLevelIndex, prepareRegressAnim: hasStreak, strikeEvent);
        if (hasStreak) ProgressBar.PlayRegressAnim();
        Listen(ExitButton, OnHide);
        Listen(ContinueButton, () =>
        {
            _staysInLevel = true;
            OnHide();
            goBack();
        });
        Controller.Show();
    }

    /// <summary>Whoever closes the window in any other way than by its button leaves the level.</summary>
    public override void OnHide()
    {
        base.OnHide();
        if (_staysInLevel) return;
        _staysInLevel = true;
        _farmManager.LoseLevel(_lossReason, preemptively: !_isLevelLost);
        _exitWindows.ExitLevel(levelWon: false, doubleRewardReceived: false);
    }

    public override void Deinit() => ProgressBar.Deinit();
}
