using Tillory.Manager;
using Tillory.Server;
using Tillory.Server.Players;
using Tillory.Service.Loading;

namespace Tillory.Tests;

/// <summary>A farm that moves from one machine to another.</summary>
public sealed class CloudTests : PlayedGame
{
    private readonly PlayedGame _other = new() { Pace = 5 };
    private readonly LocalServer _server = LocalServer.Start(ContentFolder()).Result;
    private readonly string[] _settings;

    public CloudTests()
    {
        Pace = 5;
        string data = Path.Combine(Data, "server");
        ServerKeys keys = ServerKeys.Open(data);
        _server.Services.Add(new PlayerService(keys, data));
        _settings = [.. keys.Settings(_server.Address).Where(static setting => setting.Contains("BrainCloud", StringComparison.Ordinal))];
        foreach (string setting in _settings) Environment.SetEnvironmentVariable(setting[..setting.IndexOf('=')], setting[(setting.IndexOf('=') + 1)..]);
    }

    public override void Dispose()
    {
        foreach (string setting in _settings) Environment.SetEnvironmentVariable(setting[..setting.IndexOf('=')], null);
        _other.Dispose();
        base.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Whoever_brings_the_key_along_goes_on_in_the_menu_without_comic_or_question()
    {
        Start();
        Until("Skip");
        Press("Skip");
        Until("HideButton");
        Win(9);
        State.SaveAndUpload(important: true);
        Rest(this);
        State.BalanceController.AddSoft(1, "test");   // Nobody else hears of it.

        File.Copy(Path.Combine(Data, "player.key"), Path.Combine(_other.Data, "player.key"));
        _other.Start();
        _other.Until("SettingsButton", "Skip");
        Assert.Equal((9, "MainMenu"), (State.ProgressController.NextLevelId!.LevelIndex, Scenes.Active.Name));
        Assert.Empty(_other.Errors);
        Win(1);
        State.SaveAndUpload(important: true);
        Rest(_other);

        // The first machine still holds a farm that is not as far, which gives way.
        Start();
        Until("SettingsButton");
        for (long end = Environment.TickCount64 + 120_000; Environment.TickCount64 < end && State.ProgressController.NextLevelId!.LevelIndex < 10;) Wait(0.1f);
        Assert.Equal(10, State.ProgressController.NextLevelId!.LevelIndex);

        // It was only set aside, and when the player wants it back, the other machine follows.
        Until("FarmChoiceWindow");
        Assert.Equal(("Level 11", "Level 10"), (Read("Here/Level"), Read("Other/Level")));
        Wait(1);
        PressKey(Key.Escape);
        Game.Tap(new System.Numerics.Vector2(10, 1000));
        Wait(1);
        State.ShopController.Store = new FreeStore();   // Makers are offered a pack at that level.
        var opened = new List<string>();
        Windows.Asked += (window, _) => opened.Add(window.Name);
        Press("Other/Keep");
        Until(() => FarmContext.Instance.LoadingService.IsActive);
        Until(() => Scenes.Active.Name != "MainMenu");
        Assert.Empty(opened);   // The old menu has nothing more to say.
        Until("SettingsButton");
        Assert.Equal(9, State.ProgressController.NextLevelId!.LevelIndex);
        Rest(this);
        _other.Start();
        _other.Until("FarmChoiceWindow");
        Assert.Equal(9, State.ProgressController.NextLevelId!.LevelIndex);
        Assert.Empty(Errors.Concat(_other.Errors));
    }

    /// <summary>Neither farm is harmed by a key that somebody copies over another one.</summary>
    [Theory]
    [InlineData("Here", 12, 8)]
    [InlineData("Other", 8, 12)]
    public void A_key_that_comes_to_another_farm_asks_which_one_stays(string choice, int level, int setAside)
    {
        Begin(this, level: 8, day: 1);
        Begin(_other, level: 12, day: 2);
        File.Copy(Path.Combine(Data, "player.key"), Path.Combine(_other.Data, "player.key"), overwrite: true);
        _other.Start();
        _other.Until("FarmChoiceWindow");
        _other.Wait(1);
        _other.PressKey(Key.Escape);   // There has to be an answer.
        _other.Wait(1);
        _other.Press(choice + "/Keep");
        _other.Wait(1);
        _other.Until("SettingsButton");
        Rest(_other);
        Assert.Equal(level, State.ProgressController.NextLevelId!.LevelIndex);
        Assert.Equal($"{setAside}", State.ReadSetAside()!.SelectSingleNode("root/progress/@level")!.Value);
        Start();
        Until("SettingsButton");
        Assert.Equal(level, State.ProgressController.NextLevelId!.LevelIndex);
    }

    [Fact]
    public void A_key_whose_first_start_found_no_server_still_brings_the_farm()
    {
        Begin(this, level: 21, day: 1);
        File.Copy(Path.Combine(Data, "player.key"), Path.Combine(_other.Data, "player.key"));
        _server.Break("dispatcherv2", new Fault.Status(503));
        _other.Start();
        _other.Until(static () => GameState.SafeInstance != null);
        Assert.False(new StartManager(FarmContext.Instance.LoadingService).TryBringFarmAlong().IsCompleted);
        _other.Until("Skip");
        _server.Mend("dispatcherv2");
        _other.Start();
        _other.Until("SettingsButton", "Skip");
        Assert.Equal((21, "MainMenu"), (State.ProgressController.NextLevelId!.LevelIndex, Scenes.Active.Name));
    }

    [Fact]
    public void The_comic_of_a_new_player_waits_for_no_login()
    {
        _server.Break("dispatcherv2", new Fault.Stall());
        Start();
        Until(static () => GameState.SafeInstance != null);
        Assert.True(State.CloudController.IsLoginInProgress);
        Assert.True(new StartManager(FarmContext.Instance.LoadingService).TryBringFarmAlong().IsCompleted);
    }

    [Fact]
    public void A_silent_server_holds_nobody_up_twice()
    {
        _server.Break("dispatcherv2", new Fault.Stall());
        File.WriteAllText(Path.Combine(Data, "save.xml"), """<root client="35000017" version="25"><progress farm="America" level="3"/><comics shown="true"/></root>""");
        Start();
        Until("PlayButton");
        Assert.True(State.CloudController.IsLoginInProgress);
        LoadingService loading = FarmContext.Instance.LoadingService;
        Assert.True(loading.TryWaitLogin().IsCompleted);

        var download = new Promise();
        Task wait = loading.TryWait(download);
        Assert.False(wait.IsCompleted);
        Until(() => wait.IsCompleted);
        Assert.True(loading.TryWait(download).IsCompleted);
    }

    [Fact]
    public void A_server_that_lets_everybody_in_but_takes_no_save_holds_nobody_up_twice()
    {
        using var end = new ManualResetEventSlim();
        _server.Services.Insert(0, new SilentCloud(end));
        WriteFarm(this, level: 8, day: 1, MenuGame.Stories);
        Start();
        Until("PlayButton");
        Assert.True(State.CloudController.IsAnonymousLoggedIn);
        Assert.True(FarmContext.Instance.LoadingService.TryWaitLogin().IsCompleted);
        end.Set();
    }

    [Fact]
    public void Without_a_network_nobody_waits_for_a_login()
    {
        Begin(this, level: 8, day: 1);
        Reachability network = SystemInfo.Reachability;
        Environment.SetEnvironmentVariable("TILLORY_BrainCloudAddress", "https://farm.example");
        SystemInfo.Reachability = Reachability.None;
        try
        {
            Start();
            Until(static () => GameState.SafeInstance is { CloudController.IsLoginInProgress: true });
            Assert.True(FarmContext.Instance.LoadingService.TryWaitLogin().IsCompleted);
        }
        finally
        {
            SystemInfo.Reachability = network;
        }
    }

    /// <summary>It is a Monday, and the market is open on weekends.</summary>
    [Fact]
    public void Who_was_last_here_on_a_market_day_is_offered_nothing_before_the_server_tells_the_day()
    {
        _server.Break("dispatcherv2", new Fault.Status(503));
        long saturday = new DateTimeOffset(2026, 5, 2, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        File.WriteAllText(Path.Combine(Data, "save.xml"), $"""
            <root client="35000017" version="25"><progress farm="America" level="30"/><comics shown="true"/>{MenuGame.Learned}{MenuGame.Stories}
              <balance soft="651"/><time last_server_time="{saturday}"/></root>
            """);
        Start();
        Until("PlayButton");
        Wait(1);
        Assert.False(Windows.HasActiveWindow<SaleWindow>());
        Assert.Empty(State.SalesController.ActiveSaleStates);
    }

    [Fact]
    public void The_story_waits_until_the_player_has_chosen_a_farm()
    {
        Begin(this, level: 8, day: 1);
        File.Copy(Path.Combine(Data, "player.key"), Path.Combine(_other.Data, "player.key"));
        WriteFarm(_other, level: 6, day: 2, stories: "");
        _other.Start();
        _other.Until("FarmChoiceWindow");
        _other.Wait(2);
        Assert.False(RunningStory.IsActive);
        _other.Press("Here/Keep");
        _other.Until(() => RunningStory.IsActive);
    }

    /// <summary>The real farm lives on by itself, and that is nothing that the player has to be asked about.</summary>
    [Fact]
    public void Whoever_plays_in_turns_on_two_machines_goes_on_without_a_question()
    {
        Begin(this, level: 8, day: 1);
        File.Copy(Path.Combine(Data, "player.key"), Path.Combine(_other.Data, "player.key"));
        int soft = State.BalanceController.Soft;
        for (int evening = 1; evening < 6; evening++)
        {
            PlayedGame game = evening % 2 == 0 ? this : _other;
            World.Quit();
            game.Start();
            GoTo(new DateTimeOffset(2026, 5, 4 + evening, 12, 0, 0, TimeSpan.Zero));
            game.Until("SettingsButton");
            Assert.Equal((evening, soft), (evening, State.BalanceController.Soft));
            game.Wait(10);
            Assert.False(Windows.HasActiveWindow<FarmChoiceWindow>());
            State.BalanceController.AddSoft(evening == 3 ? -20 : 1000, "test");
            soft = State.BalanceController.Soft;
        }
    }

    /// <summary>Another open machine would have to begin anew with what this one writes, and then this one again.</summary>
    [Theory]
    [InlineData(8)]
    [InlineData(9)]
    public void A_menu_that_begins_anew_with_the_farm_of_the_cloud_tells_it_nothing(int level)
    {
        Begin(this, level: 8, day: 1);
        string saved = Directory.GetFiles(Path.Combine(Data, "server"), "save.*.json", SearchOption.AllDirectories).Max()!;
        string later = Path.Combine(Path.GetDirectoryName(saved)!, "save.00000099.json");
        File.WriteAllText(later, File.ReadAllText(saved).Replace(@"level=\u00228", @$"level=\u0022{level}", StringComparison.Ordinal));
        int left = 0;
        FarmContext.Instance.LoadingService.OnSceneLeft.Subscribe(this, _ => left++);
        App.SetFocus(false);
        App.SetFocus(true);
        State.SaveAndUpload(important: false);
        Until(() => left > 0);
        Until("SettingsButton");
        Wait(5);
        Assert.Equal(level, State.ProgressController.NextLevelId!.LevelIndex);
        Assert.Equal(later, Directory.GetFiles(Path.GetDirectoryName(saved)!, "save.*.json").Max());
    }

    [Fact]
    public void Nobody_who_is_building_is_interrupted_by_the_farm_of_the_cloud()
    {
        Begin(this, level: 8, day: 1);
        string saved = Directory.GetFiles(Path.Combine(Data, "server"), "save.*.json", SearchOption.AllDirectories).Max()!;
        File.WriteAllText(Path.Combine(Path.GetDirectoryName(saved)!, "save.00000099.json"),
            File.ReadAllText(saved).Replace(@"level=\u00228", @"level=\u00229", StringComparison.Ordinal));
        MetaBuildManager building = Scenes.Find<MetaCommonComponents>()!.BuildManager;
        Assert.True(building.StartPlacingRoad("DirtRoad"));
        State.SaveAndUpload(important: true);
        Wait(5);
        Assert.True(building.IsPlacingRoad && State.StateController.HasResult);
        building.TryFinishPlacing(saveChanges: true);
        Until(() => State.ProgressController.NextLevelId!.LevelIndex == 9);
    }

    [Fact]
    public void A_damaged_key_is_told_with_the_name_of_its_player()
    {
        Begin(this, level: 8, day: 1);
        string player = State.StateController.PlayerId;
        File.WriteAllText(Path.Combine(Data, "player.key"), "half a k");
        Start();
        Until("InformationWindow");
        string told = Read("MessageText");
        Assert.Contains(player, told);
        Assert.Contains(Data, told);
    }

    [Fact]
    public void A_newer_farm_in_the_cloud_waits_for_the_menu_to_say_so()
    {
        Begin(this, level: 8, day: 1);
        string saved = Directory.GetFiles(Path.Combine(Data, "server"), "save.*.json", SearchOption.AllDirectories).Max()!;
        File.WriteAllText(saved, File.ReadAllText(saved).Replace(FarmContext.Version.ClientVerString, "9.0.0.0", StringComparison.Ordinal));
        File.Copy(Path.Combine(Data, "player.key"), Path.Combine(_other.Data, "player.key"));
        _other.Start();
        _other.Until("ForceUpdateWindow", "Skip");
        Assert.Equal(("MainMenu", ForceUpdateReason.SaveFromFuture), (Scenes.Active.Name, Scenes.Find<ForceUpdateWindow>()!.Reason));
    }

    /// <summary>It may be that the game is too old, or a question which farm stays.</summary>
    [Fact]
    public void What_the_cloud_answers_to_a_login_is_told_on_top_of_all_else()
    {
        Begin(this, level: 8, day: 1);
        var windows = new CommonWindowHelper(Windows);
        MainThread.Post(windows.TryShowConnectionErrorWindow);
        Until("ConnectionErrorWindow");   // It opens at once the next time.
        Windows.HideAllWindows(force: true);
        State.StateController.OnUploadComplete.Subscribe(this, windows.TryShowConnectionErrorWindow);
        MainThread.Post(() =>
        {
            windows.TryShowBlockingLoginWindow();
            State.SaveAndUpload(important: true);
        });
        Until("ConnectionErrorWindow");
        Wait(2);
        Assert.IsType<ConnectionErrorWindow>(Windows.CurrentWindow?.Window);
        Assert.Empty(Errors);
    }

    private static string Read(string label) => Scenes.FindAll(label).Single().Get<Label>()!.Text;

    /// <summary>Somebody has played there before, and been seen by the server.</summary>
    /// <param name="day">When that farm began.</param>
    private static void Begin(PlayedGame game, int level, int day)
    {
        WriteFarm(game, level, day, MenuGame.Stories);
        game.Start();
        game.Until("SettingsButton");
        GameState.Instance.SaveAndUpload(important: true);   // As when the game is closed: the town has come since the login.
        Rest(game);
    }

    private static void WriteFarm(PlayedGame game, int level, int day, string stories) =>
        File.WriteAllText(Path.Combine(game.Data, "save.xml"), $"""
            <root client="35000017" version="25"><progress farm="America" level="{level}"/><comics shown="true"/>{MenuGame.Learned}{stories}
              <advertisement first_launch_time="{day * 100_000}"/></root>
            """);

    private void Win(int levels)
    {
        ProgressController progress = State.ProgressController;
        for (; levels > 0; levels--)
        {
            LevelId level = progress.NextLevelId!;
            progress.StartLevel(level);
            progress.FinishLevel(level, 100, won: true);
        }
        State.Save();
    }

    private static void Rest(PlayedGame game)
    {
        PlayerStateController save = game.State.StateController;
        for (long end = Environment.TickCount64 + 120_000; !save.IsSaved && Environment.TickCount64 < end; Thread.Sleep(5)) game.Game.Step();
        Assert.True(save.IsSaved);
    }

    /// <summary>Says nothing to whoever asks for a saved game, until the end.</summary>
    private sealed class SilentCloud(ManualResetEventSlim end) : IService
    {
        public Reply? Answer(Request request) =>
            request.Text.Contains("ReadSingleton", StringComparison.Ordinal) && end.Wait(TimeSpan.FromMinutes(1)) ? Reply.NotFound : null;
    }
}
