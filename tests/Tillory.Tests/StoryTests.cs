using Tillory.Tutorial.Dialogs;

namespace Tillory.Tests;

/// <summary>What the characters tell before some levels.</summary>
public sealed class StoryTests : IDisposable
{
    private readonly PlayedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// All portraits are there. A new farm's two dialogs end in the town. The one before the last level opens the kitchen; whoever has no life for it is shown
    /// what is missing.
    /// </summary>
    [Theory]
    [InlineData("Sunny", 0, "GoOn", "", "MainMenu")]
    [InlineData("Beach", 49, "GoOn", "", "Farm_Beach")]
    [InlineData("Beach", 49, "SkipDialog", "", "Farm_Beach")]
    [InlineData("Beach", 49, "GoOn", """<lives lives="0" delivery_finish_time="9999999999"/>""", "MainMenu")]
    public void A_story_leads_to_where_it_should(string farm, int level, string button, string lives, string scene)
    {
        File.WriteAllText(Path.Combine(_game.Data, "save.xml"),
            $"""<root client="35000017" version="25"><progress farm="{farm}" level="{level}"/><comics shown="true"/>{lives}</root>""");
        _game.Start();
        _game.Until("SkipDialog");
        for (int press = 0; RunningStory.IsActive && !FarmContext.Instance.LoadingService.IsActive && press < 30; press++)
        {
            Assert.All(Scenes.FindAll<DialogCharController>(), static character => Assert.NotNull(character.CharImage.Sprite));
            Assert.False(_game.Windows.HasWindows);
            _game.Press(button);
        }
        _game.Wait(1);
        if (lives.Length > 0) Assert.IsType<PlayWindow>(_game.Windows.CurrentWindow?.Window);
        else if (scene != "MainMenu") _game.Until("Farmer");
        Assert.StartsWith(scene, Scenes.Active.Name);
        Assert.False(RunningStory.IsActive);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Nobody comes later. The arrow points to whoever speaks, and to nobody when it is the teller.</summary>
    [Fact]
    public void Whoever_a_step_does_not_name_stays_as_they_were()
    {
        DialogManager dialogs = Talk("""
            <step><char name="Farmer" emotion="Happy" position="Left" active="true"/><char name="Neighbour" emotion="Happy" position="Right"/></step>
            <step><char name="Farmer" emotion="Happy" position="Left"/></step>
            <step><char name="Grandma" emotion="Happy" position="RightAdd" active="true"/></step>
            """);
        List<string> seen = [];
        for (; dialogs.IsDialogActive; dialogs.BackgroundButton.OnClicked(new Touch()))
        {
            _game.Wait(1);
            seen.Add($"{string.Join(' ', Scenes.FindAll<DialogCharController>().Select(static place => place.Position).Order())} {dialogs.Arrow.Active}");
        }
        Assert.Equal(["Left Right True", "Left Right False", "Left Right True"], seen);
    }

    /// <summary>The town has nothing yet that a dialog could point to, but a server may send one that does.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("darken='true'")]
    public void A_dialog_goes_on_when_the_town_cannot_show_what_it_is_about(string dark)
    {
        DialogManager dialogs = Talk($"<step focus='Mill' {dark}/><step focus='Mill' {dark}/>");
        for (int step = 0; step < 2; step++)
        {
            Assert.True(dialogs.IsDialogActive);
            _game.Wait(3);
            Assert.Equal(dialogs.ActiveText.WordCount, dialogs.ActiveText.VisibleWords);
            dialogs.BackgroundButton.OnClicked(new Touch());
        }
        Assert.False(dialogs.IsDialogActive);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Such as when a saved game from another device arrives.</summary>
    [Fact]
    public void A_story_ends_with_its_scene()
    {
        File.WriteAllText(Path.Combine(_game.Data, "save.xml"),
            """<root client="35000017" version="25"><progress farm="Sunny" level="0"/><comics shown="true"/></root>""");
        _game.Start();
        _game.Until("SkipDialog");
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        _game.Wait(1);
        _game.Until("PlayButton");
        _game.Wait(1);
        Assert.Equal((false, false), (RunningStory.IsActive, Scenes.Find<DialogManager>()?.IsDialogActive ?? false));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Whoever_teaches_lets_others_finish_and_stays_at_home()
    {
        File.WriteAllText(Path.Combine(_game.Data, "save.xml"),
            """
            <root client="35000017" version="25"><progress farm="America" level="3"/><comics shown="true"/><balance soft="500"/><collectibles>
            <collectible name="Wood" amount="50" initial_given="true"/><collectible name="Nails" amount="50" initial_given="true"/>
            <collectible name="Bricks" amount="50" initial_given="true"/></collectibles></root>
            """);
        _game.Start();
        _game.Until("SkipDialog");
        _game.Wait(3);
        Assert.False(RunningLesson.IsActive);
        _game.Press("SkipDialog");
        _game.Wait(3);
        Assert.Equal("MetaMainHouseRestoration", RunningLesson.CurTutorialDesc?.TutorialName);

        LevelId level = _game.State.ProgressController.NextLevelId!;
        MainThread.Post(() =>
        {
            _game.State.LevelController.StartLevel(level, [], false);
            FarmContext.Instance.LoadingService.LoadFarm(level.FarmName);
        });
        _game.Until("Farmer");
        Assert.NotEqual("MetaMainHouseRestoration", RunningLesson.CurTutorialDesc?.TutorialName);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Somebody begins to talk in the menu.</summary>
    private DialogManager Talk(string steps)
    {
        File.WriteAllText(Path.Combine(_game.Data, "save.xml"),
            """<root client="35000017" version="25"><progress farm="America" level="4"/><comics shown="true"/></root>""");
        _game.Start();
        _game.Until("PlayButton");
        FarmContext.Instance.ConfigsLoader.GetLatest<DialogConfig>()!.Dialogs.Add(PlayedGame.Configure(new DialogInfo(), $"<dialog id='Talk'>{steps}</dialog>"));
        DialogManager dialogs = Scenes.Find<DialogManager>()!;
        dialogs.StartDialog("Talk");
        return dialogs;
    }
}
