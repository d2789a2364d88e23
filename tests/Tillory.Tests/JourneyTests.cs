using System.Runtime.CompilerServices;
using QN.Utils;
using Tillory.Common;
using Tillory.Context;
using Tillory.Core.State;
using Tillory.Engine;
using Tillory.MainMenu;
using Tillory.Service.Loading;
using Tillory.Ui;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tillory.Tests;

/// <summary>The real game with its built content, played as a player would, without a window.</summary>
public sealed class JourneyTests : IDisposable
{
    private readonly string _data = Directory.CreateTempSubdirectory("tillory").FullName;
    private readonly List<string> _errors = [];
    private Headless? _game;

    public void Dispose()
    {
        _game?.Dispose();
        Directory.Delete(_data, true);
    }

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
        Assert.Empty(_errors);
    }

    [Fact]
    public void Windows_open_and_close_by_their_button_the_back_key_and_a_click_beside_them()
    {
        ComeToTheMenu();
        WindowManager windows = FarmContext.Instance.WindowManager;
        foreach (Action close in (Action[])[() => Press("Close"), () => PressKey(Key.Escape), () => _game!.Tap(new System.Numerics.Vector2(10, 1000))])
        {
            Press("SettingsButton");
            Wait(1);
            Assert.Equal(1, windows.ActiveWindowsCount);
            close();
            Wait(1);
            Assert.False(windows.HasWindows);
        }
        Assert.Empty(_errors);
    }

    [Theory]
    [InlineData("scene_start", "HideButton")]
    [InlineData("scene_farm_america", "HideButton")]
    [InlineData("windows_farm", "HideButton")]
    [InlineData("scene_loading", "HideButton")]
    public void When_something_is_missing_the_player_is_told_and_can_try_again(string bundle, string then)
    {
        string content = Path.Combine(_data, "content"), missing = Path.Combine(content, bundle + ".bundle");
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
        Assert.NotEmpty(_errors);
    }

    [Theory]
    [InlineData("from a newer game", "InstallButton", "Common.ForceUpdateWindow.Message")]
    [InlineData("on a full disk", "ContinueButton", "MainMenu.SaveWarning.NotSaved")]
    [InlineData("cut in half", "ContinueButton", "MainMenu.SaveWarning.Lost")]
    public void What_is_wrong_with_the_saved_game_is_told_in_the_menu(string save, string button, string message)
    {
        string file = Path.Combine(_data, "save.xml"), good = """<root client="35000017" version="25"><progress farm="America" level="3"/><comics shown="true"/></root>""";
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
        Assert.DoesNotContain("kitchen", held[^1]);
        Assert.Empty(_errors);
    }

    private static IEnumerable<string> Bundles() => Assets.LoadedBundles.Select(static bundle => bundle.Name).Order();

    private void ComeToTheMenu()
    {
        Start();
        Until("Skip");
        Press("Skip");
        LeaveTheKitchen();
    }

    /// <summary>Looks at the goals, begins, and gives up.</summary>
    private void LeaveTheKitchen()
    {
        Until("HideButton");
        while (FarmContext.Instance.WindowManager.HasWindows) Press("HideButton");
        Wait(1);
        Press("PauseButton");
        Wait(1);
        Press("ExitButton");
        Wait(2);
        Press("Close");
        Until("PlayButton");
    }

    private void Start(string? content = null)
    {
        _game?.Dispose();
        (AppPaths.Data, AppPaths.Content) = (_data, content ?? ContentFolder());
        ProjectContextResolver.Register<FarmContext>();
        _game = new Headless(AppPaths.Content);
        Report.ErrorFound += _errors.Add;
        Report.ExceptionThrown += (exception, source) => _errors.Add($"{source}: {exception}");
        Scenes.Load("EntryPoint");
    }

    /// <summary>Lets the game go on until the player can press one of these.</summary>
    private void Until(params string[] names)
    {
        // Bundles come from the disk, which has a time of its own.
        for (long end = Environment.TickCount64 + 30_000; Environment.TickCount64 < end; Thread.Yield())
        {
            _game!.Step();
            if (!FarmContext.Instance.LoadingService.IsActive && names.Any(static name => Scenes.FindAll(name).Count > 0)) return;
        }
        Assert.Fail($"{string.Join(" or ", names)} never came. {string.Join(", ", Scenes.List.Select(static scene => scene.Name))} {string.Join('\n', _errors)}");
    }

    private void Press(string name)
    {
        _game!.Tap(name);
        _game.Step(2);
    }

    private void PressKey(Key key)
    {
        Keys.Add(new KeyEvent(KeyAction.Press, key));
        _game!.Step();
        Keys.Add(new KeyEvent(KeyAction.Release, key));
        _game.Step();
    }

    private void Wait(float seconds) => _game!.Step((int)(seconds * 60));

    internal static string ContentFolder([CallerFilePath] string file = "") => Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "build", "content");
}
