using QN.Utils;
using Tillory.Common;
using Tillory.Context;
using Tillory.Core.State;
using Tillory.Engine;
using Tillory.MainMenu;
using Tillory.Playtester;
using Tillory.Service.Loading;
using Tillory.Ui;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tillory.Tests;

/// <summary>The ways through the game: from the first start to the menu and back.</summary>
public sealed class JourneyTests : PlayedGame
{
    [Fact]
    public void A_new_player_sees_the_comic_and_cooks_and_the_next_start_leads_on_from_there()
    {
        Start();
        Until("Skip");
        Press("Skip");
        Until("HideButton");
        Assert.Equal("Farm_America", Scenes.Active.Name);
        Assert.Contains("kitchen_america", Bundles());

        LeaveTheKitchen();
        Assert.Equal("MainMenu_NoMeta", Scenes.Active.Name);
        Assert.True(FarmContext.Instance.WindowManager.CommonUi!.IsActiveExt);

        Start();
        Until("HideButton");
        Assert.Empty(Errors);
    }

    /// <summary>A bundle goes when nobody keeps it, and with it a scene that was about to open. How long a frame takes decides when it goes.</summary>
    [Theory]
    [InlineData(0.016f)]
    [InlineData(0.13f)]
    [InlineData(0.2f)]
    public void The_comic_comes_also_when_memory_is_freed_all_the_time(float frame)
    {
        Start();
        for (long end = Environment.TickCount64 + 30_000; Scenes.FindAll("Skip").Count == 0 && Environment.TickCount64 < end;)
        {
            Game.Step(1, frame);
            GC.Collect();
        }
        Assert.Empty(Errors);
        Assert.Equal("Comics", Scenes.List[^1].Name);
    }

    [Fact]
    public void Windows_open_and_close_by_their_button_the_back_key_and_a_click_beside_them()
    {
        ComeToTheMenu();
        WindowManager windows = FarmContext.Instance.WindowManager;
        foreach (Action close in (Action[])[() => Press("Close"), () => PressKey(Key.Escape), () => Game.Tap(new System.Numerics.Vector2(10, 1000))])
        {
            Press("SettingsButton");
            Wait(1);
            Assert.Equal(1, windows.ActiveWindowsCount);
            close();
            Wait(1);
            Assert.False(windows.HasWindows);
        }
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData("scene_start", "HideButton")]
    [InlineData("scene_farm_america", "HideButton")]
    [InlineData("windows_farm", "HideButton")]
    [InlineData("scene_loading", "HideButton")]
    public void When_something_is_missing_the_player_is_told_and_can_try_again(string bundle, string then)
    {
        string content = Path.Combine(Data, "content"), missing = Path.Combine(content, bundle + ".bundle");
        Directory.CreateDirectory(content);
        foreach (string file in Directory.GetFiles(ContentFolder())) File.CreateSymbolicLink(Path.Combine(content, Path.GetFileName(file)), file);
        File.Delete(missing);
        Start(content);
        Until("Skip", "ContinueButton");
        if (Scenes.FindAll("Skip").Count > 0) Press("Skip");
        Until("ContinueButton");
        Wait(1);

        File.CreateSymbolicLink(missing, Path.Combine(ContentFolder(), bundle + ".bundle"));
        Press("ContinueButton");
        Until("Skip", then);
        if (Scenes.FindAll("Skip").Count > 0) Press("Skip");
        Until(then);
        Assert.False(FarmContext.Instance.WindowManager.HasActiveWindow<ConnectionErrorWindow>());
        Assert.NotEmpty(Errors);
    }

    [Theory]
    [InlineData("from a newer game", "InstallButton", "Common.ForceUpdateWindow.Message")]
    [InlineData("on a full disk", "ContinueButton", "MainMenu.SaveWarning.NotSaved")]
    [InlineData("cut in half", "ContinueButton", "MainMenu.SaveWarning.Lost")]
    public void What_is_wrong_with_the_saved_game_is_told_in_the_menu(string save, string button, string message)
    {
        string file = Path.Combine(Data, "save.xml"), good = """<root client="35000017" version="25"><progress farm="America" level="3"/><comics shown="true"/></root>""";
        File.WriteAllText(file + ".latest", good);
        File.WriteAllText(file, save switch
        {
            "from a newer game" => """<root client="99000000" version="99"/>""",
            "cut in half" => good[..50],
            _ => good,
        });
        if (save == "on a full disk") Directory.CreateDirectory(file + ".tmp");   // nothing can be written there

        Start();
        Until(button);
        Assert.Equal("MainMenu_NoMeta", Scenes.Active.Name);
        string text = GameState.Instance.LocaleController.Trans(message);
        Assert.Contains(Scenes.FindAll<Label>(), label => label.Text == text);
    }

    /// <summary>What the program holds in the menu is the same after the second and after the tenth kitchen.</summary>
    [Fact]
    public void Scenes_take_what_they_held_with_them()
    {
        ComeToTheMenu();
        LoadingService loading = FarmContext.Instance.LoadingService;
        var held = new List<string>();
        for (int i = 0; i < 4; i++)
        {
            MainThread.Post(() =>
            {
                GameState.Instance.LevelController.StartLevel(new LevelId("America", 0), [], false);
                loading.LoadFarm("America");
            });
            Until("HideButton");
            MainThread.Post(() => loading.LoadMainMenu());
            Until("PlayButton");
            GC.Collect();   // a bundle goes when nobody knows it any more
            Wait(2);
            held.Add(string.Join(' ', Bundles()));
        }
        Assert.Equal(held[1], held[^1]);
        Assert.DoesNotContain("kitchen_", held[^1]);
        Assert.Empty(Errors);
    }

    private static IEnumerable<string> Bundles() => Assets.LoadedBundles.Select(static bundle => bundle.Name).Order();

    private void ComeToTheMenu()
    {
        Start();
        Until("Skip");
        Press("Skip");
        LeaveTheKitchen();
    }

    /// <summary>Looks at the goals, begins, learns what there is to learn, and gives up.</summary>
    private void LeaveTheKitchen()
    {
        Until("HideButton");
        while (FarmContext.Instance.WindowManager.HasWindows) Press("HideButton");
        for (Wait(1); Pupil.IsInLesson; Wait(.5f)) Pupil.Tap(Game);
        Press("PauseButton");
        Wait(1);
        Press("ExitButton");
        Wait(2);
        Press("Close");
        Until("PlayButton");
    }
}
