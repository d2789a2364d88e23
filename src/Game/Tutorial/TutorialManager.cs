namespace Tillory.Tutorial;

/// <summary>Gives the player one lesson at a time, over any scene: begins it, goes from step to step, and knows when it is over.</summary>
public sealed partial class TutorialManager : ImmortalSingleton<TutorialManager>, IUpdate, IDrawGui
{
    /// <summary>How long each step must be seen before the lesson can be skipped. Seconds.</summary>
    public const float SkipDuration = 5;

    private static readonly Rect FinishButton = new(0, 0, 200, 48);

    private readonly CustomTimer _skipTimer = new(SkipDuration);
    private TutorialStepDesc? _curTutorialStepDesc;
    private int _curTutorialStep;
    private bool _canSkip;

    public required TutorialStepView TutorialStepView { get; init; }

    /// <summary>The level that is open; null elsewhere.</summary>
    public Level? Farm { get; private set; }

    /// <summary>Null between lessons.</summary>
    public TutorialDesc? CurTutorialDesc { get; private set; }

    public string CurTutorialName => CurTutorialDesc?.TutorialName ?? "";
    public bool IsTutorialActive => CurTutorialDesc != null;

    /// <summary>Counted from 0; -1 between lessons.</summary>
    public int CurTutorialStepIndex => IsTutorialActive ? _curTutorialStep : -1;

    /// <summary>How much faster machines work.</summary>
    public float CookingSpeedMult => Setting(1, static lesson => lesson.CookingSpeedMult, static step => step.OverrideCookingSpeedMult);

    public bool IsGamePaused => Setting(false, static lesson => lesson.PauseGameplay, static step => step.OverridePauseGameplay);
    public bool IsLevelTimerPaused => Setting(false, static lesson => lesson.PauseLevelTimer, static step => step.OverridePauseLevelTimer);
    public bool IsVisitorWaitTimerPaused => Setting(false, static lesson => lesson.PauseVisitorsWaitTimer, static step => step.OverridePauseVisitorsWaitTimer);
    public bool IsVisitorSpawnPaused => Setting(false, static lesson => lesson.PauseVisitorsSpawnTimer, static step => step.OverridePauseVisitorsSpawnTimer);
    public bool IsOvercookPaused => Setting(false, static lesson => lesson.PauseOvercooking, static step => step.OverridePauseOvercooking);
    public bool IsTrashingProhibited => Setting(false, static lesson => lesson.ProhibitTrashing, static step => step.OverrideProhibitTrashing);

    private static TutorialController Controller => GameState.Instance.TutorialController;

    /// <summary>The player is in this lesson, and not beyond so many of its steps.</summary>
    public static bool IsActive(string name, int firstSteps = int.MaxValue) =>
        Instance is { IsTutorialActive: true } manager && manager.CurTutorialName == name && manager._curTutorialStep < firstSteps;

    /// <summary>Another scene is on its way. A running lesson goes on there, unless it was about the level that is gone.</summary>
    public void OnSceneLoad(SceneName sceneName)
    {
        Farm = null;
        CurrentSceneName = sceneName;
        _pendingTutorials.Clear();
    }

    /// <summary>A level is open.</summary>
    public void InitFarm(Level farm) => Farm = farm;

    /// <summary>
    /// The level is gone, and with it all that its lesson showed. Only a lesson that has waited for just this goes on. The player has not learned it.
    /// </summary>
    public void DeinitFarm(Level farm)
    {
        if (Farm != farm) return;
        Farm = null;
        if (IsTutorialActive && CurTutorialDesc!.Steps.ElementAtOrDefault(_curTutorialStep - 1)?.EventType != TutorialEventType.SceneChangeStarted)
            End(forceSkip: true);
    }

    /// <summary>Something has happened that a lesson can wait for. A tap that the step has no use for skips the lesson, once that is allowed.</summary>
    public void OnTutorialEvent(TutorialEventType eventType, string eventParam = "")
    {
        if (!IsTutorialActive) return;
        if (TutorialStepView.OnTutorialEvent(eventType, eventParam)) NextStep();
        else if (eventType == TutorialEventType.Skip && _canSkip) FinishTutorial(forceSkip: true);
    }

    /// <param name="forceSkip">The player has not seen all of it.</param>
    public void FinishTutorial(bool forceSkip)
    {
        if (CurTutorialDesc is not { } finished) return;
        if (!finished.HaveExitTrigger && (!forceSkip || finished.FinishOnSkip)) Controller.FinishTutorial(finished.TutorialName);
        End(forceSkip);
        if (finished.FollowUpTutorialName.Length > 0) TryStartTutorial(finished.FollowUpTutorialName);
    }

    /// <summary>For the back key. Answers whether there was a lesson to skip.</summary>
    public bool TryForceFinishTutorial()
    {
        if (CurTutorialDesc is not { CanSkip: true }) return false;
        FinishTutorial(forceSkip: true);
        return true;
    }

    void IUpdate.Update()
    {
        if (CurTutorialDesc is { } lesson && !TutorialStepView.IsWaitingLevelStart && _skipTimer.DeltaTick()) _canSkip = lesson.CanSkip;
    }

    void IDrawGui.DrawGui()
    {
        if (IsTutorialActive && !Configs.IsProd && Gui.Button(FinishButton, "Finish tutorial")) FinishTutorial(forceSkip: true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance != this) return;
        TutorialStepView.Init(this);
        BackButtonListener.Instance.SubscribeWithOrder(TryForceFinishTutorial, BackButtonListener.BackButtonWatcherTypeOrder.TutorialManager);
        Listen<FarmerHandFreed>(OnHandFreed);
        Listen<FoodCookingCookingStageChanged>(OnCookingStageChanged);
    }

    protected override void OnDestroyed() => BackButtonListener.SafeInstance?.Unsubscribe(TryForceFinishTutorial);

    /// <summary>What the step says holds over what the lesson says.</summary>
    private T Setting<T>(T usual, Func<TutorialDesc, T> ofLesson, Func<TutorialStepDesc, T> ofStep)
    {
        if (CurTutorialDesc is not { } lesson) return usual;
        return _curTutorialStepDesc is { UseOverrideSettings: true } step ? ofStep(step) : ofLesson(lesson);
    }

    private void StartTutorial(TutorialDesc lesson)
    {
        CurTutorialDesc = lesson;
        BeginStep(0);
        EventManager.Fire(new TutorialStarted(lesson.TutorialName));
        if (lesson.HaveExitTrigger) WaitingTutorials.Add(lesson.TutorialName);
        if (lesson.SingleStartTutorial) Controller.AddUnfinishedTutorial(lesson.TutorialName);
    }

    private void End(bool forceSkip)
    {
        string name = CurTutorialName;
        CurTutorialDesc = null;
        _curTutorialStepDesc = null;
        _curTutorialStep = 0;
        RefreshStepView();
        EventManager.Fire(new TutorialFinished(name, forceSkip));
    }

    private void NextStep()
    {
        if (_curTutorialStep + 1 >= CurTutorialDesc!.Steps.Count)
        {
            FinishTutorial(forceSkip: false);
            return;
        }
        BeginStep(_curTutorialStep + 1);
        EventManager.Fire(new TutorialStepChanged());
    }

    private void BeginStep(int index)
    {
        _curTutorialStep = index;
        _curTutorialStepDesc = CurTutorialDesc!.Steps[index];
        RefreshStepView();
        _skipTimer.Reset();
        _canSkip = false;
    }

    private void RefreshStepView()
    {
        // Before anything is brought: the last step must not take that for something the player did.
        TutorialStepView.DeinitStep();
        TutorialStepView.Node.Active = IsTutorialActive;
        if (CurTutorialDesc is not { } lesson || _curTutorialStepDesc is not { } step) return;
        PrepareKitchen(lesson, step);
        TutorialStepView.InitStep(lesson.TutorialName, _curTutorialStep, step);
    }

    /// <summary>Brings the farmer, the customers and the dishes that the step needs.</summary>
    private void PrepareKitchen(TutorialDesc lesson, TutorialStepDesc step)
    {
        if (step is { OverrideFarmerStopForTutorial: true, TutorialAStarCellId.Length: > 0 }
            && TutorialAStarCell.Cells.FirstOrDefault(cell =>
                cell.Id == step.TutorialAStarCellId) is { } stop) Farm?.Farmer.TryMoveToTutorialStop(stop.AStarCell);
        foreach (ForceSpawnVisitorInfo visitor in lesson.ForceSpawnVisitors)
            if (visitor.SpawnStepIndex == _curTutorialStep) Spawn(visitor);
        foreach (ForceSpawnFoodInfo food in lesson.ForceSpawnFoodInfos)
            if (food.SpawnStepIndex == _curTutorialStep && !BaseTutorialFoodSpawner.Instances.Any(spawner => spawner.TrySpawnDish(food.Dish)))
                Log.TraceErrorFormat(FarmLogTag.Tutorial, "Can't force spawn food '{0}'", food.Dish.BaseFoodName);
    }

    private void Spawn(ForceSpawnVisitorInfo visitor) => Farm?.VisitorsManager.SpawnVisitorForTutorial(
        new LevelOrder(FarmVisitorType.Normal, visitor.Foods.Select(static food => new LevelOrderFood(food.BaseFoodName))),
        new TutorialVisit(visitor.SkipSpawnAnim && !Farm.FarmManager.IsLevelActive, visitor.OverrideVisitorTimer ? visitor.VisitorTimerMultiplier : 0),
        visitor.OverrideVisitorPlace ? visitor.VisitorPlaceIndex : null);
}
