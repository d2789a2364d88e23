namespace Tillory.Tutorial;

/// <summary>Gives the player one lesson at a time, over any scene: begins it, goes from step to step, and knows when it is over.</summary>
public sealed partial class TutorialManager : ImmortalSingleton<TutorialManager>, IUpdate
{
    /// <summary>How long each step must be seen before the lesson can be skipped. Seconds.</summary>
    public const float SkipDuration = 5;

    private readonly CustomTimer _skipTimer = new(SkipDuration);
    private bool _canSkip;
    private IDisposable? _heldPace;

    public required TutorialStepView TutorialStepView { get; init; }

    /// <summary>The level that is open; null elsewhere.</summary>
    public Level? Farm { get; private set; }

    /// <summary>Tells of a lesson whose scene has gone in the middle.</summary>
    public EventBus<TutorialDesc> OnCutOff { get; } = new();

    private static TutorialController Controller => GameState.Instance.TutorialController;

    /// <summary>Another scene is on its way.</summary>
    public void OnSceneLoad(SceneName sceneName)
    {
        Farm = null;
        EndWithScene();
        CurrentSceneName = sceneName;
        _pendingTutorials.Clear();
    }

    /// <summary>A level is open.</summary>
    public void InitFarm(Level farm)
    {
        Farm = farm;
        HoldPace();
    }

    /// <summary>The level is gone.</summary>
    public void DeinitFarm(Level farm)
    {
        if (Farm != farm) return;
        Farm = null;
        EndWithScene();
    }

    /// <summary>Something has happened that a lesson can wait for. A tap that the step has no use for skips the lesson, once that is allowed.</summary>
    public void OnTutorialEvent(TutorialEventType eventType, string eventParam = "")
    {
        if (!RunningLesson.IsActive) return;
        if (TutorialStepView.OnTutorialEvent(eventType, eventParam)) NextStep();
        else if (eventType == TutorialEventType.Skip && _canSkip) Skip();
    }

    /// <param name="forceSkip">The player has not seen all of it.</param>
    public void FinishTutorial(bool forceSkip)
    {
        if (RunningLesson.CurTutorialDesc is not { } finished) return;
        if (!finished.HaveExitTrigger && (!forceSkip || finished.FinishOnSkip)) Controller.FinishTutorial(finished.TutorialName);
        EndAndGoOn(finished, forceSkip);
    }

    /// <summary>For the back key. Answers whether there was a lesson to skip.</summary>
    public bool TryForceFinishTutorial()
    {
        if (RunningLesson.CurTutorialDesc is not { CanSkip: true }) return false;
        Skip();
        return true;
    }

    void IUpdate.Update()
    {
        if (RunningLesson.CurTutorialDesc is { } lesson && !TutorialStepView.IsWaitingLevelStart && _skipTimer.DeltaTick()) _canSkip = lesson.CanSkip;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance != this) return;
        TutorialStepView.Init(this);
        BackButtonListener.Instance.SubscribeWithOrder(TryForceFinishTutorial, BackButtonListener.BackButtonWatcherTypeOrder.TutorialManager);
        Listen(FarmContext.Instance.LoadingService.OnSceneLeft, OnSceneLoad);
        Listen<TutorialWanted>(wanted => TryStartTutorial(wanted.TutorialName));
        Listen<TutorialGivenUp>(_ => TryForceFinishTutorial());
        Listen<MetaMarketRewardCollected>(_ => SkipLearned(ManuallyStartedTutorialNames.MetaMarketReward));
        Listen<FarmerHandFreed>(OnHandFreed);
        Listen<FoodCookingCookingStageChanged>(OnCookingStageChanged);
    }

    protected override void OnDestroyed() => BackButtonListener.SafeInstance?.Unsubscribe(TryForceFinishTutorial);

    /// <summary>Whoever does so on the first step does not lose a lesson that comes only once: nothing has been learned yet.</summary>
    private void Skip()
    {
        if (RunningLesson.CurTutorialStepIndex > 0 || RunningLesson.CurTutorialDesc is not { SingleStartTutorial: true } lesson)
        {
            FinishTutorial(forceSkip: true);
            return;
        }
        Controller.RemoveUnfinishedTutorial(lesson.TutorialName);
        EndAndGoOn(lesson, forceSkip: true);
    }

    /// <summary>Whoever has found it out alone is not taught it later.</summary>
    private static void SkipLearned(string name)
    {
        if (!RunningLesson.Is(name) && !Controller.IsTutorialFinished(name)) Controller.FinishTutorial(name);
    }

    private void StartTutorial(TutorialDesc lesson)
    {
        _pendingTutorials.Remove(lesson);
        RunningLesson.Begin(lesson);
        BeginStep(Prerequisites.FindStep(lesson, 0));
        EventManager.Fire(new TutorialStarted(lesson.TutorialName));
        if (lesson.HaveExitTrigger) WaitingTutorials.Add(lesson.TutorialName);
        if (lesson.SingleStartTutorial) Controller.AddUnfinishedTutorial(lesson.TutorialName);
    }

    /// <summary>
    /// All that the lesson showed is gone. Only a lesson that has waited for just this goes on. The player has not learned it.
    /// </summary>
    private void EndWithScene()
    {
        if (RunningLesson.CurTutorialDesc is not { } lesson
            || lesson.Steps.ElementAtOrDefault(RunningLesson.CurTutorialStepIndex - 1)?.EventType == TutorialEventType.SceneChangeStarted)
        {
            return;
        }
        End(forceSkip: true);
        OnCutOff.Fire(lesson);
    }

    private void EndAndGoOn(TutorialDesc lesson, bool forceSkip)
    {
        End(forceSkip);
        if (lesson.FollowUpTutorialName.Length > 0) TryStartTutorial(lesson.FollowUpTutorialName);
    }

    private void End(bool forceSkip)
    {
        string name = RunningLesson.CurTutorialName;
        RunningLesson.End();
        HoldPace();
        RefreshStepView();
        EventManager.Fire(new TutorialFinished(name, forceSkip));
    }

    private void NextStep()
    {
        int next = Prerequisites.FindStep(RunningLesson.CurTutorialDesc!, RunningLesson.CurTutorialStepIndex + 1);
        if (next < 0)
        {
            FinishTutorial(forceSkip: false);
            return;
        }
        BeginStep(next);
        EventManager.Fire(new TutorialStepChanged());
    }

    private void BeginStep(int index)
    {
        RunningLesson.GoTo(index);
        HoldPace();
        RefreshStepView();
        _skipTimer.Reset();
        _canSkip = false;
    }

    /// <summary>The open level goes as the step wants it; between lessons as usual.</summary>
    private void HoldPace()
    {
        _heldPace?.Dispose();
        _heldPace = !RunningLesson.IsActive ? null : Farm?.Pace.Hold(new Pace
        {
            Patience = RunningLesson.IsVisitorWaitTimerPaused ? 0 : 1,
            Cooking = RunningLesson.CookingSpeedMult,
            Burning = RunningLesson.IsOvercookPaused ? 0 : RunningLesson.CookingSpeedMult,
            NewGuests = RunningLesson.IsVisitorSpawnPaused ? 0 : 1,
            LevelTime = RunningLesson.IsLevelTimerPaused ? 0 : 1,
        });
    }

    private void RefreshStepView()
    {
        // Before anything is brought: the last step must not take that for something the player did.
        TutorialStepView.DeinitStep();
        TutorialStepView.Node.Active = RunningLesson.IsActive;
        if (RunningLesson.CurTutorialDesc is not { } lesson || RunningLesson.Step is not { } step) return;
        PrepareKitchen(lesson, step);
        TutorialStepView.InitStep(lesson.TutorialName, RunningLesson.CurTutorialStepIndex, step);
    }

    /// <summary>Brings the farmer, the customers and the dishes that the step needs.</summary>
    private void PrepareKitchen(TutorialDesc lesson, TutorialStepDesc step)
    {
        if (step is { OverrideFarmerStopForTutorial: true, TutorialAStarCellId: { Length: > 0 } id }
            && TutorialAStarCell.Cells.FirstOrDefault(cell => cell.Id == id) is { } stop)
        {
            Farm?.Farmer.TryMoveToTutorialStop(stop.AStarCell);
        }
        foreach (ForceSpawnVisitorInfo visitor in lesson.ForceSpawnVisitors)
            if (visitor.SpawnStepIndex == RunningLesson.CurTutorialStepIndex) Spawn(visitor);
        foreach (ForceSpawnFoodInfo food in lesson.ForceSpawnFoodInfos)
            if (food.SpawnStepIndex == RunningLesson.CurTutorialStepIndex && !BaseTutorialFoodSpawner.Instances.Any(spawner => spawner.TrySpawnDish(food.Dish)))
                Log.TraceErrorFormat(FarmLogTag.Tutorial, "Nobody brings '{0}' for this lesson: add it to the filterFoods in level_common/Farmer.xml",
                    food.Dish.BaseFoodName);
    }

    private void Spawn(ForceSpawnVisitorInfo visitor) => Farm?.VisitorsManager.SpawnVisitorForTutorial(
        new LevelOrder(FarmVisitorType.Normal, visitor.Foods.Select(static food => new LevelOrderFood(food.BaseFoodName))),
        new TutorialVisit(visitor.SkipSpawnAnim && !Farm.FarmManager.IsLevelActive, visitor.OverrideVisitorTimer ? visitor.VisitorTimerMultiplier : 0),
        visitor.OverrideVisitorPlace ? visitor.VisitorPlaceIndex : null);
}
