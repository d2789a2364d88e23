namespace Tillory.Behaviour.Gameplay;

/// <summary>The one booster that is used during a level. It calms the customer in the greatest hurry; whoever has none left can buy some here.</summary>
public sealed class PanicButtonInGameBoosterButton : GameComponent
{
    private const BoosterType Type = BoosterType.PanicButton;
    private const string Endless = "∞";

    private Level _level = null!;

    /// <summary>A lesson teaches the button: it costs nothing then.</summary>
    private bool _isTutorialLevel;

    /// <summary>The player got one for an ad, for this level only.</summary>
    private bool _hasAdBooster;

    public required Button ActivateButton { get; init; }
    public required Node CounterRoot { get; init; }
    public required Label CounterText { get; init; }
    public required Node PlusIconRoot { get; init; }
    public required Node FreeRoot { get; init; }
    public required PanicButtonInGameBoosterButtonAnimation Animation { get; init; }

    private static BoostersController Boosters => GameState.Instance.BoostersController;

    private static bool IsTutorialActive => RunningLesson.IsActive;

    private bool IsAnybodyRestless => PanicButtonBoosterRecommendationHelper.IsAnybodyRestless(_level.VisitorsManager.VisitorWaitTimes);

    public void Init(Level level)
    {
        _level = level;
        Node.Active = Boosters.IsBoosterUnlocked(Type);
        if (!Node.Active) return;
        _hasAdBooster = HasAdBooster(GameState.Instance.DefsController, GameState.Instance.AdvertisementController);
        ActivateButton.Clicked += OnActivateButtonClick;
        Animation.Init(level);
        Listen<BoosterAmountChanged>(OnBoosterAmountChanged);
        Listen<TutorialStarted>(OnTutorialStarted);
        TryUpdateIsTutorialLevel();
        UpdateUnlockedView();
    }

    private bool HasAdBooster(DefsController defs, AdvertisementController ads) => !_level.CurLevelInfoProvider.LevelId.IsStrikeEvent
        && defs.GetFeature(FeatureNames.AdBooster)
        && ads is { AdBoosterType: Type, IsAdBoosterReceived: true, IsAdBoosterUsed: false };

    private void UpdateUnlockedView()
    {
        bool hasAny = Boosters.HasBooster(Type) || _isTutorialLevel;
        FreeRoot.Active = _hasAdBooster;
        CounterRoot.Active = !_hasAdBooster && hasAny;
        PlusIconRoot.Active = !_hasAdBooster && !hasAny;
        CounterText.Text = _isTutorialLevel ? Endless : Boosters.GetBoosterAmount(Type).ToString();
    }

    private void TryUpdateIsTutorialLevel() =>
        _isTutorialLevel |= IsTutorialActive && ManuallyStartedTutorialNames.PanicButtonTutorialNames.Contains(RunningLesson.CurTutorialName);

    private void OnActivateButtonClick()
    {
        // The click comes too late.
        if (!_level.FarmManager.IsLevelActive) return;
        if (!_hasAdBooster && !_isTutorialLevel && !Boosters.HasBooster(Type))
        {
            // The second click of a frightened player opens no shop in the middle of the rush.
            if (!Animation.IsWorking) _level.Windows.TryShowBuyBoosterWindow(Type);
            return;
        }
        if (!_isTutorialLevel && !IsAnybodyRestless || !TryUse()) return;
        _hasAdBooster = false;
        Animation.PlayWorkAnimation();
        UpdateUnlockedView();
    }

    private bool TryUse()
    {
        if (_hasAdBooster) return _level.FarmManager.TryUseAdBooster(Type);
        bool isTaught = _isTutorialLevel || IsTutorialActive;
        return _level.FarmManager.TryUseBooster(Type, isTaught ? LevelBoosterContextType.Tutorial : LevelBoosterContextType.Regular);
    }

    private void OnBoosterAmountChanged(BoosterAmountChanged change)
    {
        if (change.BoosterType == Type) UpdateUnlockedView();
    }

    private void OnTutorialStarted(TutorialStarted _)
    {
        TryUpdateIsTutorialLevel();
        UpdateUnlockedView();
    }
}
