using System.Numerics;

namespace Tillory.Tests;

/// <summary>Whoever does nothing but follow the hand gets through every lesson.</summary>
public sealed class LessonTests : IDisposable
{
    private const float LongestLesson = 40;

    private readonly List<string> _errors = [];
    private MenuGame _game = null!;

    private static TutorialManager Lessons => TutorialManager.Instance!;

    public void Dispose()
    {
        EngineConsole.Written -= OnWritten;
        _game.Dispose();
    }

    /// <summary>The first lesson comes with the first level, all others with a machine.</summary>
    public static TheoryData<string> OfMachines =>
        ["America_FirstLevel", .. Directory.GetFiles(Path.Combine(PlayedGame.ContentFolder(), "..", "..", "assets", "bundles", "tutorials_common"))
            .Where(static lesson => File.ReadAllText(lesson).Contains("<trigger type=\"UpgradeUnlocked\"")).Select(static lesson => Path.GetFileNameWithoutExtension(lesson)!)];

    [Theory]
    [MemberData(nameof(OfMachines))]
    [InlineData("Beach_AppleTree", 1440)]
    public void Each_machine_is_learned_in_the_level_that_brings_it(string lesson, int windowWidth = 1920)
    {
        string farm = lesson.Split('_')[0];
        string machine = lesson.Split('_')[1];
        Open(level: 1, farm: farm);
        Screen.SetSize(windowWidth, 1080);
        OpenKitchen(_game.State.FarmController.GetUpgradeInfos(farm)!.FirstOrDefault(upgrade => upgrade.Name == machine)?.UnlockLevel ?? 0, farm);
        Learn(lesson, isHasty: true);
    }

    /// <summary>On the first farm that comes with a lesson of its own.</summary>
    [Theory]
    [InlineData("Lakehouse", "", "Lakehouse_TrayTable")]
    [InlineData("Beach", "", "Beach_TrayTable")]
    [InlineData("Beach", "America_TrayTable Booster_PanicButton_New", "")]
    public void Whoever_begins_by_the_water_learns_there_what_the_table_and_the_bin_are_for(string farm, string learned, string lesson)
    {
        Open(level: 1, farm: farm);
        foreach (string known in learned.Split(' ', StringSplitOptions.RemoveEmptyEntries)) _game.State.TutorialController.FinishTutorial(known);
        OpenKitchen(2, farm);
        Assert.Equal(lesson, RunningLesson.CurTutorialName);
        if (lesson.Length > 0) Learn(lesson, isHasty: true);
    }

    /// <summary>Also one that cannot be made better, and so has no levels. Whoever may walk a road does not know cheese from the campaign yet.</summary>
    [Theory]
    [InlineData(0, "BreadOven")]
    [InlineData(1, "MilletGardenBed")]
    [InlineData(2, "BreadOven")]
    [InlineData(3, "Chicken")]
    [InlineData(4, "MilletGardenBed")]
    [InlineData(5, "SandwichBoard")]
    [InlineData(0, "CheeseFactory")]
    [InlineData(4, "CheeseFactory")]
    public void Each_road_explains_the_first_machine_that_it_brings_and_cheese(int road, string machine)
    {
        Open(level: 20);
        StrikeEventController roads = _game.State.StrikeEventController;
        PlayedGame.GoTo(roads.EventInfos[^(road + 1)].CommonInfo.StartTime.AddDays(1));
        ComeHome();
        _game.WaitUntil(() => roads.ActiveEventIsPlayable);
        _game.Windows.HideAllWindows(force: true);
        while (!roads.ActiveEventCurLevelInfo!.UpgradeInfos.Exists(upgrade => upgrade.ShowTutorial && upgrade.UpgradeName == machine))
        {
            LevelId level = roads.ActiveEventCurLevelId!;
            EventManager.Fire(new LevelStarted(level));
            EventManager.Fire(new LevelFinished(level, 9, [], 1, true, Preemptively: false, LevelLimitType.None));
        }
        OpenKitchen(roads.ActiveEventCurLevelId!);
        Learn("America_" + machine, isHasty: true);
    }

    [Fact]
    public void Whoever_leaves_the_level_in_the_middle_of_a_lesson_has_not_learned_it()
    {
        Open(level: 1);
        OpenKitchen(2);
        _game.Wait(2);
        Assert.Equal("America_BreadOven", RunningLesson.CurTutorialName);
        Assert.Equal(new Pace { Patience = 0, Cooking = 3, Burning = 0, NewGuests = 0, LevelTime = 0 }, Scenes.Find<FarmStarter>()!.Level.Pace.Now);
        _errors.Clear();
        ComeHome();
        Assert.Equal((false, false), (RunningLesson.IsActive, _game.State.TutorialController.IsTutorialFinished("America_BreadOven")));
        Assert.Empty(_errors);
        OpenKitchen(2);
        Assert.Equal("America_BreadOven", RunningLesson.CurTutorialName);
    }

    [Fact]
    public void Whoever_explains_the_lessons_is_no_guest()
    {
        Open(level: 1);
        OpenKitchen(0);
        VisitorsPoolProvider pool = Scenes.Find<VisitorsPoolProvider>()!;
        FigureData teacher = Lessons.TutorialStepView.Bubble.RevozFigure;
        Assert.DoesNotContain(teacher, Enumerable.Range(0, 10).Select(_ => pool.Get()!.Node.GetBelow<FigureView>(inactiveToo: true)!.Figure));
    }

    [Fact]
    public void Whoever_lets_something_burn_learns_where_it_goes()
    {
        Open(level: 1);
        OpenKitchen(4);
        Assert.False(RunningLesson.IsActive);
        Assert.True(Scenes.Find<CookingPlace>()!.TryStartCookingDish("bread"));
        for (int i = 0; i < 30 && !RunningLesson.IsActive; i++) _game.Wait(1);
        Learn("Common_BurnedFood");
    }

    /// <summary>An oven gives burnt bread for something else also to whoever had no hand free when it burnt. They are busy, and press a station just then.</summary>
    [Fact]
    public void Whoever_holds_something_burnt_is_shown_at_once_where_it_goes()
    {
        Open(level: 1);
        OpenKitchen(4);
        Farmer farmer = Scenes.Find<FarmStarter>()!.Level.Farmer;
        farmer.TryTakeDish(new Dish("milk", FoodStage.Ready));
        Assert.False(RunningLesson.IsActive);
        Vector2 cow = Headless.PointOn("Cow");
        _game.Game.Press(cow);
        _game.Game.Step();
        farmer.TryTakeDish(new Dish("bread", FoodStage.Overcooked));
        Assert.Equal(1, RunningLesson.CurTutorialStepIndex);
        _game.Game.Step();
        _game.Game.Release(cow);
        _game.Game.Step(2);
        Assert.Equal(Farmer.State.Idle, farmer.CurState);
        Learn("Common_BurnedFood");
    }

    [Fact]
    public void The_first_clock_is_explained()
    {
        Open(level: 1);
        OpenKitchen(Enumerable.Range(0, 40).First(level => _game.State.FarmController.GetLevelInfoById(new LevelId("America", level))!.Type == LevelType.Time));
        Learn("America_Clock");
    }

    /// <summary>Both levels also have a goal that is new: that is told first, and the booster right after it. Nobody praises another one meanwhile.</summary>
    [Theory]
    [InlineData(BoosterType.Shield, 4, "Common_TargetLikes")]
    [InlineData(BoosterType.Zen, 6, "Common_TargetDishes")]
    public void Whoever_has_learned_what_a_booster_does_gets_it_for_the_level(BoosterType type, int level, string goal)
    {
        Open(level, $"""
            <boosters><boosters><booster type="Shield" unlocked="true" shown_menu="true"/><booster type="{type}" unlocked="true" shown_menu="true"/></boosters></boosters>
            """);
        _game.Press("PlayButton");
        Assert.DoesNotContain(Scenes.FindAll<WindowBoosterButton>(), button => button.IsRecommended && button.BoosterType != type);
        Learn(goal);
        Assert.True(_game.State.TutorialController.IsTutorialFinished("Manual_Booster_" + type));
        _game.Press("NextLevel/Play");
        Assert.Equal([new ActiveLevelBooster(LevelBoosterContextType.Tutorial, type)], _game.State.LevelController.ActiveLevelBoosters);
    }

    [Theory]
    [InlineData(11, "Common_LimitNoLoseCustomer")]
    [InlineData(13, "Common_LimitNoTrash")]
    [InlineData(17, "Common_LimitNoBurn")]
    [InlineData(9, "")]
    public void A_new_rule_is_explained_before_its_level(int level, string lesson)
    {
        Open(level);
        _game.State.TutorialController.FinishTutorial("Common_TargetLikes");
        _game.Press("PlayButton");
        if (lesson.Length > 0) Learn(lesson);
        Assert.False(RunningLesson.IsActive);
    }

    [Fact]
    public void The_tractors_of_the_shield_are_explained_once_in_a_window_of_any_size()
    {
        Open(level: 1);
        OpenKitchen(6, boosters: new ActiveLevelBooster(LevelBoosterContextType.Tutorial, BoosterType.Shield));
        _game.Wait(2);
        Screen.SetSize(1000, 800);
        _game.Wait(.1f);
        Node bubble = Lessons.TutorialStepView.Bubble.Node;
        Assert.InRange(Math.Abs(bubble.LocalPosition.X) + bubble.Rect!.Size.X / 2, 0, bubble.Parent!.Rect!.Size.X / 2 + 1);
        Learn("Common_Tractor");
    }

    [Theory]
    [InlineData(8, "Booster_PanicButton_New")]
    [InlineData(13, "Booster_PanicButton_Old")]
    public void The_panic_button_is_learned_with_somebody_who_needs_it(int level, string lesson)
    {
        Open(level: 1, """<boosters><boosters><booster type="PanicButton" amount="2" unlocked="true" shown_menu="true"/></boosters></boosters>""");
        OpenKitchen(level);
        Learn(lesson);
        Assert.Equal(2, _game.State.BoostersController.GetBoosterAmount(BoosterType.PanicButton));
        Assert.InRange(Assert.Single(Scenes.Find<VisitorPlacesController>()!.ActiveVisitors).WaitTimer, .9f, 1);
    }

    [Fact]
    public void Whoever_loses_a_hard_level_is_shown_what_would_have_helped()
    {
        Open(level: 1,
            """<boosters><boosters><booster type="Shield" amount="2" unlocked="true" shown_menu="true"/><booster type="Zen" amount="2" unlocked="true" shown_menu="true"/></boosters></boosters>""");
        int hard = Enumerable.Range(0, 40)
            .First(level => _game.State.FarmController.GetLevelInfoById(new LevelId("America", level))!.DifficultyGrade == LevelDifficultyGrade.Hard);
        OpenKitchen(hard);
        FarmStarter kitchen = Scenes.Find<FarmStarter>()!;
        kitchen.Level.FarmManager.LoseLevel(LevelLimitType.None, preemptively: false);
        kitchen.WindowsHelper.TryShowReplayWindow(preemptively: false, LevelLimitType.None, BoosterType.Unknown);
        Learn("Manual_HardLevelLose");
        Assert.Single(Scenes.FindAll<WindowBoosterButton>(), static button => button is { IsActive: true, IsRecommended: true });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_upgrade_is_bought_and_arrives_at_once_for_its_price_alone(bool isSlow)
    {
        Open(level: 3, """<balance soft="300"/>""");
        _game.Press("PlayButton");
        (string? upgrade, int level) = _game.State.UpgradesController.GetFirstRecommendedUpgrade("America");
        Learn("Common_FarmUpgradesShop", isSlow: isSlow);   // It may have arrived before anybody hurries it.
        Assert.Equal(level, _game.State.UpgradesController.GetCurUpgradeLevel("America", upgrade!));
        Assert.Equal(300 - _game.State.UpgradesController.GetUpgradeLevelPrice("America", upgrade!, level), _game.State.BalanceController.Soft);
        _game.Wait(1);
        Assert.IsType<FarmUpgradesShopWindow>(_game.Windows.CurrentWindow?.Window);   // where there is more to see
    }

    [Fact]
    public void What_a_light_is_to_show_is_found_in_the_kitchen_or_missed_aloud()
    {
        Open(level: 1);
        OpenKitchen(0);
        _errors.Clear();
        Assert.Multiple([.. new (TutorialHoleTargetType Type, string Param, string Errors)[]
        {
            (TutorialHoleTargetType.VisitorOrder, "", ""),
            (TutorialHoleTargetType.VisitorOrder, "milk", ""),
            (TutorialHoleTargetType.VisitorOrder, "2,milk", ""),
            (TutorialHoleTargetType.VisitorOrder, "2,tomato", "Can't find active VisitorOrderSlotView for param '2,tomato'"),
            (TutorialHoleTargetType.VisitorOrder, "0,milk", "No active visitor on visitor place index '0'"),
            (TutorialHoleTargetType.VisitorOrder, "4,milk", "Invalid visitor place index '4'"),
            (TutorialHoleTargetType.VisitorOrder, "two,milk",
                "Can't parse tutorial hole event param 'two,milk' Can't find active VisitorOrderSlotView for param 'two,milk'"),
            (TutorialHoleTargetType.VisitorBubble, "", ""),
            (TutorialHoleTargetType.FarmerTrayFood, "Right", ""),
            (TutorialHoleTargetType.ProducingCookingPlace, "milk", ""),
            (TutorialHoleTargetType.ProducingCookingPlace, "ham", "Can't find CookingPlace for param 'ham' for tutorial"),
            (TutorialHoleTargetType.BurnedFood, "", "Can't find burned food for tutorial with param ''"),
            (TutorialHoleTargetType.WindowBoosterButton, "Boots", "Can't parse target param 'Boots' into valid BoosterType"),
        }.Select(target => (Action)(() =>
        {
            _errors.Clear();
            bool isFound = TutorialViewHelper.GetTargetCenterGetter(new TutorialHoleInfo { Target = target.Type, TargetParam = target.Param }) != null;
            Assert.Equal((target.Errors, target.Errors.Length == 0), (string.Join(' ', _errors), isFound));
        }))]);
    }

    private void Open(int level, string more = "", string farm = "America")
    {
        _game = new MenuGame($"""farm="{farm}" level="{level}" """, more);
        _game.State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, true);
        EventManager.Fire(new TutorialCacheUpdated());
        EngineConsole.Written += OnWritten;
        Time.RealClock = static () => Time.UnscaledNow;   // windows that look at it wait no longer than the player
    }

    private void ComeHome()
    {
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        _game.Wait(.1f);
        _game.Until("PlayButton");
    }

    private void OnWritten(ConsoleRecord record)
    {
        if (record.Kind is not (ConsoleKind.Log or ConsoleKind.Warning)) _errors.Add(record.Text);
    }

    private void OpenKitchen(int level, string farm = "America", params ActiveLevelBooster[] boosters)
    {
        _game.State.ProgressController.NextRegularLevelId.LevelIndex = level;
        OpenKitchen(new LevelId(farm, level), boosters);
    }

    private void OpenKitchen(LevelId level, params ActiveLevelBooster[] boosters)
    {
        MainThread.Post(() =>
        {
            _game.State.LevelController.StartLevel(level, boosters, false);
            FarmContext.Instance.LoadingService.LoadFarm(level.FarmName);
        });
        _game.Until("HideButton");
        _game.PressAway("HideButton");
    }

    /// <summary>A hand points at something on the ground, and somebody stands or says something there.</summary>
    private static bool IsTeacherInTheWay()
    {
        TutorialStepView view = Lessons.TutorialStepView;
        return view.Bubble.Node.ActiveInTree && view.Cursors.Exists(hand =>
            hand.Node.ActiveInTree && hand.Node.Position.Y < 0 && Math.Abs(hand.Node.Position.X - view.Bubble.Node.Position.X) < 600);
    }

    private static bool IsHandCutOff()
    {
        Rect view = Camera.Main!.View;
        return Lessons.TutorialStepView.Cursors.Where(static hand => hand.Node.ActiveInTree).Select(static hand => hand.Area)
            .Any(hand => hand.Y < view.Y || hand.Right > view.Right || hand.Top > view.Top);
    }

    /// <summary>Half a second passes between two taps.</summary>
    private void Learn(string lesson, bool isHasty = false, bool isSlow = false)
    {
        Assert.Equal(lesson, RunningLesson.CurTutorialName);
        bool isSkipped = false;
        EventManager.Subscribe<TutorialFinished>(this, finished => isSkipped = finished.ForceSkip);
        for (float time = 0; RunningLesson.IsActive && time < LongestLesson; time += .5f)
        {
            _game.Wait(.5f);
            if (isSlow) PlayedGame.GoTo(Time.Calendar.GetUtcNow().AddMinutes(5));
            if (Scenes.Find<FarmStarter>() is { WindowsHelper.HasWindows: false }) Assert.False(IsTeacherInTheWay(), $"Somebody stands before what step {RunningLesson.CurTutorialStepIndex} shows");
            Assert.False(IsHandCutOff(), $"The window cuts off the hand of step {RunningLesson.CurTutorialStepIndex}");
            if (Pupil.IsInLesson) Pupil.Tap(isHasty ? new HastyFinger(_game.Game) : _game.Game);
        }
        Assert.False(RunningLesson.IsActive, $"Stuck in step {RunningLesson.CurTutorialStepIndex} {string.Join('\n', _errors)}");
        Assert.Equal((false, true), (isSkipped, _game.State.TutorialController.IsTutorialFinished(lesson)));
        if (Scenes.Find<FarmStarter>() is { } kitchen) Assert.Equal(new Pace(), kitchen.Level.Pace.Now);
        Assert.Empty(_errors);
    }
}
