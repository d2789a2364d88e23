using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// The bar over a kitchen: how long the level goes on, how near its goal is, what must not happen, and what was earned. It slides in while the level runs.
/// </summary>
public sealed class FarmTopUiLayout : GameComponent, IUpdate
{
    private const float LevelTypePunchDuration = .5f;
    private const float TimeWidth = 310, VisitorsWidth = 266;

    private static readonly Vector2 LevelTypePunchStrength = new(.5f);

    private Level _level = null!;
    private bool _isGoalReached, _isTimeRunning, _isPlayingWinLevelAnim, _isStale;
    private int _lastTimer = -1;

    /// <summary>How the level ends: the time left, or the customers still to come.</summary>
    public required Node LevelTypePlank { get; init; }

    public required Image LevelTypeIcon { get; init; }
    public required Label LevelTypeText { get; init; }

    /// <summary>Only that of the level's target is shown.</summary>
    public required FarmCounterIcon PointsTargetAnimation { get; init; }

    public required FarmCounterIcon LikesTargetAnimation { get; init; }
    public required FarmCounterIcon DishesTargetAnimation { get; init; }
    public required GoalReachedAnim GoalReached { get; init; }
    public required Slider ProgressBar { get; init; }
    public required Label ProgressText { get; init; }
    public required Node LimitPlank { get; init; }
    public required Image LimitIcon { get; init; }

    /// <summary>What the level has earned; not shown where that is the goal itself.</summary>
    public required Node MoneyPlank { get; init; }

    public required FarmCounterIcon MoneyPlankAnimation { get; init; }
    public required Label MoneyPlankCounter { get; init; }
    public required Button PauseButton { get; init; }
    public required PanicButtonInGameBoosterButton PanicButton { get; init; }
    public List<BaseUiComponent> MovingComponents { get; init; } = [];

    /// <summary>They tell by their colour how hard the level is.</summary>
    public List<Image> PlankBackgrounds { get; init; } = [];

    public Color NormalLevelBackgroundColor { get; init; } = Color.White;
    public Color HardLevelBackgroundColor { get; init; } = Color.White;
    public Color SuperhardLevelBackgroundColor { get; init; } = Color.White;

    /// <summary>Where coins fly.</summary>
    public FarmCounterIcon PointsAnimation => Info.LevelTargetType == LevelTarget.Points ? PointsTargetAnimation : MoneyPlankAnimation;

    private BaseCurLevelInfoProvider Info => _level.CurLevelInfoProvider;
    private FarmManager FarmManager => _level.FarmManager;

    public void Init(Level level)
    {
        _level = level;
        PauseButton.Clicked += () => FarmManager.TryShowPauseWindow();
        SetupIcons(Info.SharedSpriteSetup);
        UpdateProgress();
        MoneyPlank.Active = Info.LevelTargetType != LevelTarget.Points && !Info.LevelId.IsEndless;
        if (Info.LevelType == LevelType.Time) ShowTime(GetSecondsLeft());
        else LevelTypeText.Text = "0";
        PanicButton.Init(level);
        foreach (BaseUiComponent part in MovingComponents) part.ForceHide();

        Listen(FarmManager.OnTotalPointsChanged, _ => _isStale = true);
        Listen(FarmManager.OnLevelTargetProgressChanged, _ => _isStale = true);
        Listen(FarmManager.OnLoseBoosterUsed, _ => UpdateLevelType());
        Listen(FarmManager.OnPreLevelLost, OnPreLevelLost);
        Listen(FarmManager.OnWinAnimationFinish, OnWinAnimationFinish);
        Listen<LevelStarted>(OnLevelStarted);
        Listen<LevelFinished>(OnLevelFinished);
        Listen<CommonUiShown>(OnCommonUiShown);
    }

    void IUpdate.Update()
    {
        if (_isStale) UpdateProgress();
        if (_isTimeRunning) UpdateTimer();
    }

    private void SetupIcons(SharedSpriteSetup sprites)
    {
        LevelTypeIcon.Sprite = sprites.GetLevelTypeSmallSprite(Info.LevelType);
        LevelTypePlank.AddRect().Width = Info.LevelType == LevelType.Time ? TimeWidth : VisitorsWidth;
        PointsTargetAnimation.Node.Active = Info.LevelTargetType == LevelTarget.Points;
        LikesTargetAnimation.Node.Active = Info.LevelTargetType == LevelTarget.Likes;
        DishesTargetAnimation.Node.Active = Info.LevelTargetType == LevelTarget.Dishes;
        LimitPlank.Active = Info.LevelLimits.Count > 0;
        if (LimitPlank.Active) LimitIcon.Sprite = sprites.GetLevelLimitSprite(Info.LevelLimits[0]);
        Color color = Info.DifficultyGrade switch
        {
            LevelDifficultyGrade.Superhard => SuperhardLevelBackgroundColor,
            LevelDifficultyGrade.Hard => HardLevelBackgroundColor,
            _ => NormalLevelBackgroundColor,
        };
        foreach (Image plank in PlankBackgrounds) plank.Color = color;
    }

    private void UpdateProgress()
    {
        _isStale = false;
        MoneyPlankCounter.Text = FarmManager.TotalPoints.ToString();
        int progress = FarmManager.CurLevelTargetProgress, target = Info.LevelTargetCount;
        ProgressBar.Share = (float)progress / target;
        ProgressText.Text = $"{progress}/{target}";
        if (_isGoalReached || progress < target) return;
        _isGoalReached = true;
        GoalReached.Play();
    }

    private void UpdateLevelType()
    {
        if (Info.LevelType == LevelType.Time) UpdateTimer();
        else UpdateVisitors();
    }

    private void UpdateVisitors()
    {
        if (FarmManager.IsLevelActive) LevelTypeText.Text = _level.VisitorsManager.VisitorsLeft.ToString();
    }

    private void UpdateTimer()
    {
        if (!FarmManager.IsLevelActive) return;
        int seconds = GetSecondsLeft();
        if (seconds == _lastTimer) return;
        _lastTimer = seconds;
        ShowTime(seconds);
    }

    private int GetSecondsLeft() => (int)MathF.Round(FarmManager.LevelTimeLeft);

    private void ShowTime(int seconds) => LevelTypeText.Text = TimeDelta.FromSec(seconds).PrettyWithMinutes();

    private void ShowMovingComponents()
    {
        foreach (BaseUiComponent part in MovingComponents) part.Show();
    }

    private void HideMovingComponents()
    {
        foreach (BaseUiComponent part in MovingComponents) part.Hide();
    }

    private void OnLevelStarted(LevelStarted _)
    {
        ShowMovingComponents();
        UpdateLevelType();
        _isTimeRunning = Info.LevelType == LevelType.Time;
        if (!_isTimeRunning)
        {
            Listen<VisitorSpawned>(_ => UpdateVisitors());
            Listen<VisitorLeft>(_ => UpdateVisitors());
        }
        Listen(FarmManager.OnLevelActiveChanged, OnLevelActiveChanged);
    }

    private void OnLevelActiveChanged(bool isActive)
    {
        if (isActive) ShowMovingComponents();
        else if (!_isPlayingWinLevelAnim) HideMovingComponents();
    }

    /// <summary>The player sees what has run out.</summary>
    private void OnPreLevelLost()
    {
        ShowMovingComponents();
        LevelTypeIcon.Node.PunchScale(LevelTypePunchStrength, LevelTypePunchDuration, vibrato: 1);
    }

    /// <summary>The player's money and lives lie in the same place.</summary>
    private void OnCommonUiShown(CommonUiShown change)
    {
        if (change.IsShown) HideMovingComponents();
        else if (FarmManager.IsLevelActive) ShowMovingComponents();
    }

    private void OnLevelFinished(LevelFinished level)
    {
        if (!level.LevelWon) return;
        ShowMovingComponents();
        _isPlayingWinLevelAnim = true;
    }

    private void OnWinAnimationFinish()
    {
        HideMovingComponents();
        _isPlayingWinLevelAnim = false;
    }
}
