using System.Numerics;
using QN.Utils;
using Tillory.Behaviour.Gameplay;
using Tillory.Common;
using Tillory.Context;
using Tillory.Core.Controller;
using Tillory.Core.State;
using Tillory.Engine;
using Tillory.Events;
using Tillory.Tutorial;

namespace Tillory.Tests;

/// <summary>A pupil who can't read, but taps wherever the hand points, and anywhere when there is none.</summary>
public sealed class LessonTests : IDisposable
{
    private const float LongestLesson = 40;

    private readonly string _data = Directory.CreateTempSubdirectory("tillory").FullName;
    private readonly List<string> _errors = [];
    private Headless _game = null!;

    public void Dispose()
    {
        EngineConsole.Written -= OnWritten;
        _game.Dispose();
        Directory.Delete(_data, true);
    }

    [Theory]
    [InlineData("America_FirstLevel")]
    [InlineData("America_MilletGardenBed")]
    [InlineData("America_BreadOven")]
    [InlineData("America_Chicken")]
    [InlineData("America_Stove")]
    [InlineData("America_SandwichBoard")]
    [InlineData("America_TrayTable")]
    [InlineData("America_CheeseFactory")]
    public void Who_follows_the_hand_learns_each_machine_in_the_level_that_brings_it(string lesson)
    {
        Start();
        string machine = lesson.Split('_')[1];
        int level = GameState.Instance.FarmController.GetUpgradeInfos("America")!.FirstOrDefault(upgrade => upgrade.Name == machine)?.UnlockLevel ?? 0;
        PlayLevel(level);
        Assert.Equal(lesson, TutorialManager.Instance!.CurTutorialName);
        FollowTheHand();
        Assert.True(GameState.Instance.TutorialController.IsTutorialFinished(lesson));
        Assert.Empty(_errors);
    }

    [Fact]
    public void Who_lets_something_burn_learns_where_it_goes()
    {
        Start();
        PlayLevel(3);
        Assert.False(TutorialManager.Instance!.IsTutorialActive);
        Assert.True(Scenes.Find<CookingPlace>()!.TryStartCookingDish("bread"));
        for (int i = 0; i < 30 && !TutorialManager.Instance.IsTutorialActive; i++) _game.Step(60);
        Assert.Equal("Common_BurnedFood", TutorialManager.Instance.CurTutorialName);
        FollowTheHand();
        Assert.Empty(_errors);
    }

    private void Start()
    {
        File.WriteAllText(Path.Combine(_data, "save.xml"), """<root client="35000017" version="25"><progress farm="America" level="1"/><comics shown="true"/></root>""");
        (AppPaths.Data, AppPaths.Content) = (_data, JourneyTests.ContentFolder());
        ProjectContextResolver.Register<FarmContext>();
        _game = new Headless(AppPaths.Content);
        EngineConsole.Written += OnWritten;
        Scenes.Load("EntryPoint");
        Until("PlayButton");
        GameState.Instance.DefsController.SetFeatureOverride(FeatureNames.Tutorials, true);
    }

    private void OnWritten(ConsoleRecord record)
    {
        if (record.Kind is not (ConsoleKind.Log or ConsoleKind.Warning)) _errors.Add(record.Text);
    }

    private void PlayLevel(int index)
    {
        MainThread.Post(() =>
        {
            GameState.Instance.ProgressController.NextRegularLevelId.LevelIndex = index;
            GameState.Instance.LevelController.StartLevel(new LevelId("America", index), [], false);
            FarmContext.Instance.LoadingService.LoadFarm("America");
        });
        Until("HideButton");
        while (Scenes.FindAll("HideButton").Count > 0)
        {
            _game.Tap("HideButton");
            _game.Step(5);
        }
    }

    /// <summary>Half a second passes between two taps.</summary>
    private void FollowTheHand()
    {
        TutorialManager lessons = TutorialManager.Instance!;
        bool isSkipped = false;
        EventManager.Subscribe<TutorialFinished>(this, finished => isSkipped = finished.ForceSkip);
        for (float time = 0; lessons.IsTutorialActive && time < LongestLesson; time += .5f)
        {
            _game.Step(30);
            Node? hand = lessons.TutorialStepView.Cursors.Find(static hand => hand.Node.ActiveInTree)?.Node;
            if (hand != null) _game.Tap(Camera.Main!.ToScreen(hand.Position));
            else if (lessons.CurTutorialDesc?.Steps[lessons.CurTutorialStepIndex].EventType == TutorialEventType.Skip) _game.Tap(new Vector2(900, 500));
        }
        Assert.False(lessons.IsTutorialActive, $"Stuck in step {lessons.CurTutorialStepIndex}");
        Assert.False(isSkipped);
    }

    private void Until(string name)
    {
        // Bundles come from the disk, which has a time of its own.
        for (long end = Environment.TickCount64 + 30_000; FarmContext.Instance.LoadingService.IsActive || Scenes.FindAll(name).Count == 0; _game.Step())
            if (Environment.TickCount64 > end) Assert.Fail($"{name} never came in {Scenes.Active.Name}. {string.Join('\n', _errors)}");
    }
}
