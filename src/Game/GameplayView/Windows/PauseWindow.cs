namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>The level stands still: the player goes on, or gives up.</summary>
[WindowContent(WindowContentType.Farm)]
public sealed class PauseWindow : BaseWindow
{
    private BaseCurLevelInfoProvider _level = null!;
    private FarmManager _farmManager = null!;
    private FarmLevelExitWindowsManager _exitWindows = null!;
    private FarmWindowsHelper _windows = null!;

    public required LocaleTextDynamic TitleText { get; init; }
    public required Image HeaderImage { get; init; }
    public required Image TargetIcon { get; init; }
    public required Label TargetText { get; init; }
    public required Node LimitWindowPlankRoot { get; init; }
    public required Image LimitWindowPlankIcon { get; init; }
    public required Button ContinueButton { get; init; }
    public required Button ExitButton { get; init; }

    /// <summary>Says what it costs to give up. Not shown when that is nothing.</summary>
    public required LocaleTextDynamic CostText { get; init; }

    public void Init(FarmLevelExitWindowsManager exitWindows, FarmManager farmManager, BaseCurLevelInfoProvider level, FarmWindowsHelper windows)
    {
        _exitWindows = exitWindows;
        _farmManager = farmManager;
        _level = level;
        _windows = windows;
        SharedSpriteSetup sprites = level.SharedSpriteSetup;
        LevelId id = level.LevelId;
        if (id.IsStrikeEvent) TitleText.SetTextFormat("Gameplay.PauseWindow.TitleStrikeEvent", id.LevelIndex + 1);
        else if (id.IsEndless) TitleText.SetText("Gameplay.PauseWindow.TitleEndless");
        else TitleText.SetTextFormat("Gameplay.PauseWindow.Title", id.GlobalIndex + 1);
        HeaderImage.Sprite = sprites.GetLevelHeaderSprite(level.DifficultyGrade);
        TryInitCloseButton(isHard: level.DifficultyGrade != LevelDifficultyGrade.Normal);
        TargetIcon.Sprite = sprites.GetLevelTargetSmallSprite(level.LevelTargetType);
        TargetText.Text = $"{farmManager.CurLevelTargetProgress}/{level.LevelTargetCount}";
        bool hasLimit = level.LevelLimits.Count > 0;
        LimitWindowPlankRoot.Active = hasLimit;
        if (hasLimit) LimitWindowPlankIcon.Sprite = sprites.GetLevelLimitFlatSprite(level.LevelLimits[0]);
        ShowCost(id);
        Listen(ContinueButton, OnHide);
        Listen(ExitButton, OnExitClick);
        Controller.Show();
    }

    private void ShowCost(LevelId id)
    {
        bool costsRoad = id is { IsStrikeEvent: true, LevelIndex: > 0 };
        CostText.Node.Active = costsRoad || GameState.Instance.LivesController.AreLivesAtStake;
        CostText.SetText(costsRoad ? "Gameplay.StrikeEventWarningWindow.Message" : "Gameplay.PauseWindow.LoseLife");
    }

    /// <summary>In the event of wins in a row the player is asked once more.</summary>
    private void OnExitClick()
    {
        if (_level.LevelId.IsStrikeEvent)
        {
            OnHide();
            _windows.TryShowStrikeEventWarningWindowFromPauseWindow();
            return;
        }
        _farmManager.LoseLevel(LevelLimitType.None, preemptively: true);
        OnHide();
        _exitWindows.ShowLevelLoseWindows(preemptively: true, LevelLimitType.None).Forget(this);
    }
}
