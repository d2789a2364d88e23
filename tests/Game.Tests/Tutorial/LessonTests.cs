using System.Numerics;
using System.Reflection;
using System.Text;
using Tillory.Tests.Economy;

namespace Tillory.Tests.Tutorial;

/// <summary>When lessons begin, how they go on, and what the game remembers of them.</summary>
public sealed class LessonTests : EconomyTest
{
    private const string Tap = "<TutorialStepDesc hasText='false' eventType='Skip'/>";
    private const string Manual = "<trigger type='Manual'/>";

    private TutorialManager _manager = null!;

    private TutorialController Controller => GameState.Instance.TutorialController;

    [Fact]
    public void Each_step_says_what_stands_still_meanwhile()
    {
        Teach(("Lesson", $"""
            pauseLevelTimer='true' cookingSpeedMult='3'>{Manual}<steps>
              <TutorialStepDesc hasText='false' eventType='FoodTrashed' eventParam='egg'/>
              <TutorialStepDesc hasText='false' eventType='FoodTrashed' useOverrideSettings='true' overridePauseGameplay='true'/>
            </steps>
            """));
        Assert.Equal((false, false, 1f, -1), Now());
        Assert.True(_manager.TryStartTutorial("Lesson"));
        Assert.Equal((true, false, 3f, 0), Now());
        EventManager.Fire(new FoodTrashed("milk", FoodStage.Ready));
        EventManager.Fire(new FoodTrashed("egg", FoodStage.Overcooked));
        Assert.Equal(0, RunningLesson.CurTutorialStepIndex);
        EventManager.Fire(new FoodTrashed("egg", FoodStage.Ready));
        Assert.Equal((false, true, 1f, 1), Now());
        EventManager.Fire(new FoodTrashed("milk", FoodStage.Ready));
        Assert.False(RunningLesson.IsActive);

        Assert.False(_manager.TryStartTutorial("Lesson"));
        Reopen();
        Assert.False(_manager.TryStartTutorial("Lesson"));
        Controller.ResetTutorial("Lesson");
        Assert.True(_manager.TryStartTutorial("Lesson"));

        static (bool IsTimerPaused, bool IsGamePaused, float Cooking, int Step) Now() =>
            (RunningLesson.IsLevelTimerPaused, RunningLesson.IsGamePaused, RunningLesson.CookingSpeedMult, RunningLesson.CurTutorialStepIndex);
    }

    /// <summary>A window has closed meanwhile.</summary>
    [Fact]
    public void The_sounds_of_a_level_come_back_when_a_lesson_lets_it_go_on()
    {
        Teach(("Lesson", $"pauseGameplay='true'>{Manual}<steps>{Tap}</steps>"));
        FarmPauseManager pause = FarmPauseManager.Instance;
        pause.PauseBy(this);
        _manager.TryStartTutorial("Lesson");
        pause.UnpauseBy(this);
        Assert.Equal((true, true), (pause.IsPaused, Audio.IsPaused));
        _manager.FinishTutorial(forceSkip: true);
        Assert.Equal((false, false), (pause.IsPaused, Audio.IsPaused));
    }

    [Theory]
    [InlineData("", false, "Next")]
    [InlineData("finishOnSkip='true'", true, "Next")]
    [InlineData("canSkip='false'", false, "Lesson")]
    public void A_lesson_can_be_skipped_when_its_step_was_seen_for_a_while(string how, bool isLearned, string after)
    {
        Teach(("Lesson",
            $"followUpTutorialName='Next' {how}>{Manual}<steps><TutorialStepDesc hasText='false' showBlackScreen='true' eventType='FoodTrashed'/></steps>"),
            ("Next", $">{Manual}<steps>{Tap}</steps>"));
        _manager.TryStartTutorial("Lesson");
        Step(.1f, 49);
        HoleScreen.Instance!.OnTap.Fire(default);
        Assert.Equal("Lesson", RunningLesson.CurTutorialName);
        Step(.1f, 2);
        HoleScreen.Instance.OnTap.Fire(default);
        Assert.Equal((after, isLearned), (RunningLesson.CurTutorialName, Controller.IsTutorialFinished("Lesson")));
    }

    [Fact]
    public void Some_lessons_count_as_learned_only_later()
    {
        Teach(("Lesson",
            $">{Manual}<exitTriggers><TutorialExitTrigger type='PreLevelStarted' farmName='America' param='2'/></exitTriggers><steps>{Tap}</steps>"));
        Assert.True(_manager.TryStartTutorial("Lesson"));
        _manager.FinishTutorial(forceSkip: false);
        EventManager.Fire(new PreLevelStarted(new LevelId("America", 1)));
        Assert.Equal((false, false), (_manager.TryStartTutorial("Lesson"), Controller.IsTutorialFinished("Lesson")));
        EventManager.Fire(new PreLevelStarted(new LevelId("America", 2)));
        Assert.Equal((0, true), (_manager.WaitingTutorials.Count, Controller.IsTutorialFinished("Lesson")));
    }

    [Fact]
    public void Whoever_leaves_the_game_in_the_middle_is_not_taught_again_if_the_lesson_says_so()
    {
        const string Town = "MetaMarketBuilding";
        Teach(("Once", $"singleStartTutorial='true'>{Manual}<steps>{Tap}</steps>"), ("Again", $">{Manual}<steps>{Tap}</steps>"),
            (Town, $"singleStartTutorial='true' finishOnSkip='true'>{Manual}<steps>{Tap}</steps>"));
        foreach (string name in (string[])["Once", "Again", Town])
        {
            Assert.True(_manager.TryStartTutorial(name));
            Reopen();
        }
        Assert.Equal((true, 0), (Controller.IsTutorialFinished("Once"), Controller.UnfinishedTutorials.Count));
        Assert.Equal([false, true, true], ((string[])["Once", "Again", Town]).Select(name =>
        {
            bool isTaught = _manager.TryStartTutorial(name);
            _manager.FinishTutorial(forceSkip: true);
            return isTaught;
        }));
        Reopen();
        Assert.False(_manager.TryStartTutorial(Town));
    }

    [Theory]
    [InlineData(0, "", true)]
    [InlineData(1, "", false)]
    [InlineData(0, "finishOnSkip='true'", true)]
    [InlineData(0, "finishOnSkip='true'", true, true)]
    public void A_stray_tap_or_key_on_the_first_step_does_not_cost_a_lesson_that_comes_once(int step, string how, bool comesAgain, bool byKey = false)
    {
        const string Wait = "<TutorialStepDesc hasText='false' showBlackScreen='true' eventType='FoodTrashed'/>";
        Teach(("Once", $"singleStartTutorial='true' {how}>{Manual}<steps>{Wait}{Wait}</steps>"));
        _manager.TryStartTutorial("Once");
        if (step == 1) EventManager.Fire(new FoodTrashed("egg", FoodStage.Ready));
        Step(.1f, 51);
        if (byKey) _manager.TryForceFinishTutorial();
        else HoleScreen.Instance!.OnTap.Fire(default);
        Assert.Equal((false, comesAgain), (RunningLesson.IsActive, _manager.TryStartTutorial("Once")));
    }

    // The levels of America: an oven from the first on, a cow from the second on, which also brings the shield.
    [Theory]
    [InlineData(0, "Low")]
    [InlineData(1, "Cow")]
    [InlineData(2, "")]
    public void Of_all_that_is_new_in_a_level_the_most_important_is_taught(int level, string expected)
    {
        Teach(("Low", $"priority='1'><trigger type='PreRegularLevelStarted' farmName='America' param='0'/><steps>{Tap}</steps>"),
            ("High",
                $"priority='9'><trigger type='PreRegularLevelStarted'/><prerequisites><TutorialPrerequisite type='FeatureEnabled' param='None'/></prerequisites><steps>{Tap}</steps>"),
            ("Cow", $"priority='5'><trigger type='UpgradeUnlocked' farmName='' param='Cow'/><steps>{Tap}</steps>"),
            ("Shield", $"priority='4'><trigger type='BoosterUnlocked' param='Shield'/><steps>{Tap}</steps>"),
            ("Sunny", $"priority='8'><trigger type='PreRegularLevelStarted' farmName='Sunny' param='{level}'/><steps>{Tap}</steps>"));
        EventManager.Fire(new PreLevelStarted(new LevelId("America", level)));
        Assert.Equal(expected, RunningLesson.CurTutorialName);
    }

    [Fact]
    public void A_lesson_that_misses_something_can_wait_for_it_as_long_as_the_scene_lasts()
    {
        Teach(("Burnt", $"canWait='true'>{Manual}<prerequisites><TutorialPrerequisite type='HasBurnedFood'/></prerequisites><steps>{Tap}</steps>"));
        Assert.False(_manager.TryStartTutorial("Burnt"));
        Burn();
        Assert.False(RunningLesson.IsActive);

        FoodPlace pan = new Node("Pan").Add<FoodPlace>();
        pan.TryPlaceDish(new Dish("egg", FoodStage.Overcooked));
        _manager.OnSceneLoad(default);
        Burn();
        Assert.False(RunningLesson.IsActive);
        pan.TakeFood();
        Assert.False(_manager.TryStartTutorial("Burnt"));
        pan.TryPlaceDish(new Dish("egg", FoodStage.Overcooked));
        Burn();
        Assert.Equal("Burnt", RunningLesson.CurTutorialName);

        static void Burn() => EventManager.Fire(new FoodCookingCookingStageChanged(null!, CookingStage.Perished));
    }

    /// <summary>The player has won the first level, lost the second once, and has money for the oven, which the farm recommends first.</summary>
    [Fact]
    public void A_lesson_begins_only_when_everything_is_as_it_wants()
    {
        string[] met =
        [
            "BoosterUnlockLevel Shield", "IsBoosterNotActive Shield", "NextLevelTargetType points",
            "NextLevelDifficultyGrade normal", "NextLevelIdIs America,1",
            "NextLevelAttemptsMoreThan 0", "NextLevelAttemptsEquals 1", "NotAllLevelsCompleted", "IsTutorialNotComplete America_FirstLevel",
            "CanBuyFirstRecommendedUpgrade", "UpgradeAcquired Oven,0", "UpgradeNotAcquired Oven,1", "IsAnyBoosterShieldAffectedTutorialUnlockedOnCurLevel",
            "FeatureEnabled Tutorials", "FeatureDisabled Meta", "StartApplicationVersionIsLess 99.0.0", "CurrentSceneName MainMenu",
        ];
        string[] missed =
        [
            "BoosterUnlockLevel Zen", "IsBoosterActive Shield", "NextLevelTargetType likes",
            "NextLevelDifficultyGrade hard", "NextLevelHasOnlyLimit NoBurn", "NextLevelIdIs America,0",
            "NextLevelAttemptsMoreThan 1", "NextLevelAttemptsEquals 0", "UpgradeAcquired Oven,1",
            "UpgradeNotAcquired Oven,0", "UpgradeAcquired Oven", "UpgradeNotAcquired Oven",
            "HasNonFirstRecommendedUpgrade", "PlayerBoughtUpgradesBefore", "FeatureEnabled Meta",
            "FarmerCanTakeItem", "CurLevelHasNotLimit NoBurn", "StartApplicationVersionIsLess 0.1.0", "StartApplicationVersionIsLess new",
            "ActivePlayWindowRegularLevel", "Unknown", "MetaNotBuilt House", "StrikeEventFirstWin", "StrikeEventFirstLose",
            "StrikeEventCurLevelIndexEquals -1",
        ];
        Teach([.. met.Concat(missed).Select(static needed => (needed, $"""
            >{Manual}<prerequisites><TutorialPrerequisite type='{needed.Split(' ')[0]}' param='{needed.Split(' ').ElementAtOrDefault(1)}'/></prerequisites><steps>{Tap}</steps>
            """))]);
        _manager.OnSceneLoad(new SceneName(SceneType.MainMenu, "MainMenu"));
        Play(GameState.Instance);
        Play(GameState.Instance, isWon: false);
        GameState.Instance.LevelController.StartLevel(new LevelId("America", 1), [], false);
        Assert.Equal(met, met.Concat(missed).Where(needed => _manager.CanStartTutorial(needed, checkPrerequisites: true)));
    }

    [Fact]
    public void Lights_go_out_one_by_one()
    {
        Teach(("Lesson", $"""
            >{Manual}<steps><TutorialStepDesc hasText='false'><holes>
              <TutorialHoleInfo center='10 0' radius='5' hasCursor='true' event='FoodTrashed' eventParam='egg'/>
              <TutorialHoleInfo target='Custom' targetParam='Marked' radius='5' event='FoodTrashed'/>
              <TutorialHoleInfo target='Custom' targetParam='Missing' radius='5' hasCursor='true' event='FoodTrashed' eventParam='never'/>
              <TutorialHoleInfo center='30 0' radius='5' hasCursor='true' event='Skip'/>
              <TutorialHoleInfo center='40 0' radius='5' hasCursor='true' event='FoodTrashed' eventParam='never'/>
            </holes></TutorialStepDesc></steps>
            """));
        Node marked = new("Marked") { Position = new Vector3(20, 0, 0) };
        marked.Add(new TutorialTarget { Target = TutorialHoleTargetType.Custom, TargetParam = "Marked" });
        _manager.TryStartTutorial("Lesson");
        Step();
        Assert.Equal(["Unsupported HoleTarget 'Custom' param 'Missing'", "Not enough cursors for step '0' of tutorial 'Lesson', have '2'"],
            Log.Records.Select(static record => record.Text));
        Assert.Equal([10f, 30f], Hands());

        HoleScreen.Instance!.OnTap.Fire(default);   // the player has just tapped something else
        Assert.Equal([10f, 30f], Hands());
        Step(.1f, 5);
        HoleScreen.Instance.OnTap.Fire(default);
        Assert.Equal([10f], Hands());
        EventManager.Fire(new FoodTrashed("milk", FoodStage.Ready));
        Assert.Equal([10f], Hands());
        Assert.True(HoleScreen.Instance.IsActive);
        EventManager.Fire(new FoodTrashed("egg", FoodStage.Ready));
        Assert.Equal((false, false), (RunningLesson.IsActive, HoleScreen.Instance.IsActive));

        float[] Hands() => [.. _manager.TutorialStepView.Cursors.Where(static hand => hand.Node.ActiveInTree).Select(static hand => hand.Node.Position.X)];
    }

    [Fact]
    public void A_hand_may_go_with_the_first_tap_on_its_light()
    {
        Teach(("Lesson", $"""
            canSkip='false'>{Manual}<steps><TutorialStepDesc hasText='false' eventType='FoodTrashed'><holes>
              <TutorialHoleInfo center='10 0' radius='5' hasCursor='true' disableCursorOnTap='true'/>
            </holes></TutorialStepDesc></steps>
            """));
        _manager.TryStartTutorial("Lesson");
        Step(.1f, 60);
        Node hand = _manager.TutorialStepView.Cursors[0].Node;
        HoleScreen.Instance!.OnHoleTap.Fire(RunningLesson.Step!.Holes[0]);
        HoleScreen.Instance.OnTap.Fire(default); // so does a light that keeps taps
        Assert.Equal((false, true), (hand.Active, RunningLesson.IsActive));
    }

    [Theory]
    [InlineData("><trigger type='Manual'/>", "Tutorial 'Lesson' has no steps")]
    [InlineData($"><tutorialName>Other</tutorialName>{Manual}<steps>{Tap}</steps>", "A lesson is called like its file: 'Lesson', not 'Other'")]
    [InlineData($"><steps>{Tap}</steps>", "TutorialTrigger.CheckDescription unsupported TutorialTriggerType 'Unknown'")]
    [InlineData($"><trigger type='PreRegularLevelStarted' param='3'/><steps>{Tap}</steps>", "Can't parse LevelId from string ',3'", "TutorialTrigger: wrong description")]
    [InlineData($">{Manual}<prerequisites><TutorialPrerequisite type='PlayerHasBooster' param='Boots'/></prerequisites><steps>{Tap}</steps>", "TutorialPrerequisite: can't parse BoosterType 'Boots'")]
    [InlineData($">{Manual}<prerequisites><TutorialPrerequisite type='UpgradeAcquired' param='Cow'/></prerequisites><steps>{Tap}</steps>", "TutorialPrerequisite: wrong description")]
    [InlineData($">{Manual}<steps><TutorialStepDesc eventType='FarmerTotalFoodsEquals' eventParam='milk'/></steps>", "TutorialStepDesc: wrong description")]
    [InlineData($">{Manual}<steps>{Tap}</steps><forceSpawnVisitors><ForceSpawnVisitorInfo/><ForceSpawnVisitorInfo/><ForceSpawnVisitorInfo overrideVisitorPlace='true'/><ForceSpawnVisitorInfo overrideVisitorPlace='true'/></forceSpawnVisitors>",
        "Visitor spawn index 0 duplicate")]
    public void What_an_author_got_wrong_is_told(string lesson, params string[] expected)
    {
        Teach(("Lesson", lesson));
        Assert.Equal(expected, Log.Records.Select(static record => record.Text));
        if (expected[0].EndsWith("no steps", StringComparison.Ordinal)) Assert.False(_manager.TryStartTutorial("Lesson"));
    }

    /// <param name="lessons">Name and text of each, from its other attributes on.</param>
    private void Teach(params (string Name, string Text)[] lessons)
    {
        EmbedGame(Lives + $"<tutorials>{string.Concat(lessons.Select(static lesson => $"<tutorial name='{lesson.Name}'/>"))}</tutorials>",
            feature: "Tutorials");
        BundleFile.Write(PathOf("tutorials_common.bundle"), "tutorials_common", [],
            [.. lessons.Select(static lesson => (AssetKind.Record, lesson.Name,
                Encoding.UTF8.GetBytes($"<TutorialDesc tutorialName='{lesson.Name}' {lesson.Text}</TutorialDesc>")))]);
        Reopen();
    }

    /// <summary>The player closes the game and opens it again.</summary>
    private void Reopen()
    {
        Open();
        new Node("Camera").Add<Camera>();
        new Node("Dark").Add(new HoleScreen { HoleScreenGraphic = new Node("Graphic").Add<HoleScreenGraphic>() });
        _manager = CreateManager();
        Controller.OnSceneLoad(new SceneName(SceneType.MainMenu, "MainMenu"), DispatchProxy.Create<IBundlesLoader<BundleTag>, LessonLoader>());
        Step(0);
    }

    private static TutorialManager CreateManager()
    {
        var page = new Node("Lessons") { Active = false };
        TutorialBubbleView bubble = new Node("Bubble", page).Add(new TutorialBubbleView
        {
            CanvasGroup = null!, StepEmotionAnim = null!, RevozFigure = null!, RazorezFigure = null!, StepText = null!, TapToContinueRoot = null!,
            NormalAnim = "", RazorezIdleAnim = "", HappyAnim = "", IdleHappyAnim = "", SadAnim = "", IdleSadAnim = "",
        });
        var step = new Node("Step", page);
        TutorialStepView view = step.Add(new TutorialStepView
        {
            CanvasGroup = step.Add<CanvasGroup>(), Bubble = bubble, Cursors = [CreateHand(page), CreateHand(page)],
        });
        TutorialManager manager = page.Add(new TutorialManager { TutorialStepView = view });
        page.Add(new TutorialTriggerWatcher { TutorialManager = manager });
        page.Add(new TutorialEventsWatcher { TutorialManager = manager });
        page.Active = true;
        return manager;
    }

    private static TutorialCursorView CreateHand(Node page)
    {
        var hand = new Node("Hand", page);
        return hand.Add(new TutorialCursorView { Hand = new Node("Picture", hand) });
    }

    /// <summary>Gives the bundle that the test has written, at once.</summary>
    private class LessonLoader : DispatchProxy, IBundleWrapper
    {
        private readonly Bundle _bundle = Assets.LoadFile(PathOf("tutorials_common.bundle"))!;

        public string BundleName => _bundle.Name;
        public object? CustomHandle { get; set; }

        public T? LoadAsset<T>(string assetName) where T : class => _bundle.Load<T>(assetName);

        public Promise<T> LoadAssetAsync<T>(string assetName) where T : class => Promise.Resolved(LoadAsset<T>(assetName)!);

        public Promise<IReadOnlyList<T>> LoadAllAssetAsync<T>() where T : class => Promise.Resolved(_bundle.LoadAll<T>());

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) => Promise.Resolved<IBundleWrapper>(this);
    }
}
