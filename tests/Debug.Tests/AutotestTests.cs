/*
 * Lets the game play itself against a local server and checks the report that the server stores,
 * the player's own farm and the state the game is left in. A test first sets the static
 * AutotestSettings and subscribes to game events where it wants to interfere, then calls Play, and
 * afterwards reads the files under the server's data folder. Server, services and cloud settings
 * share that folder and one set of keys, and the constructor sets them up before it creates the
 * game. AssertNothingIsLeft gathers what has to be undone however a test ends.
 */
using QN.Utils.Logger;
using Tillory.Autotest;
using Tillory.Playtester;
using Tillory.Server;
using Tillory.Server.Autotest;
using Tillory.Server.Players;

namespace Tillory.Tests;

public sealed class AutotestTests : IDisposable
{
    /// <summary>
    /// The path of the requests that a test cuts off to make the server fall silent, and mends
    /// later.
    /// </summary>
    private const string Performance = "session/log_performance/";

    private readonly string _data = Directory.CreateTempSubdirectory("sessions").FullName;
    private readonly LocalServer _server;
    private readonly CloudSettings _cloud;
    private readonly SelfPlayingGame _game;

    public AutotestTests()
    {
        // A constructor cannot await, so it blocks until the server is up; its address is needed
        // for the cloud settings.
        _server = LocalServer.Start(_data).Result;
        _server.Services.Add(new SessionService(_data));
        ServerKeys keys = ServerKeys.Open(_data);
        _server.Services.Add(new PlayerService(keys, _data));
        _cloud = new CloudSettings(_server.Address, keys.BrainCloudAppId, keys.BrainCloudSecretKey);
        _game = new SelfPlayingGame();
    }

    /// <summary>Each player's folder has one file a save.</summary>
    private string[] CloudCopies => Directory.GetFiles(Path.Combine(_data, "players"), "save.*.json", SearchOption.AllDirectories);

    /// <summary>
    /// A session has one report, so the number of files is the number of sessions.
    /// </summary>
    private string[] Sessions => Directory.GetFiles(_data, SessionService.ReportName, SearchOption.AllDirectories);

    public void Dispose()
    {
        // The game goes first, while its server still answers, and the folder last, when nothing
        // that uses it is left running.
        _game.Dispose();
        _cloud.Dispose();
        _server.Dispose();
        Directory.Delete(_data, true);
    }

    [Fact]
    public void The_first_ten_levels_are_won_and_told()
    {
        AutotestSettings.LevelsToPlay = 10;
        EventManager.Subscribe<LevelStarted>(this, static _ => App.SetFocus(false));   // its maker has other things to do
        Play();
        string[] report = ReadReport();
        // A line is cut at its first three commas and the fourth piece, with the details, is
        // dropped. The third piece is then "Regular): won at try 1". A line with fewer commas is
        // kept whole, so that a failure shows it.
        Assert.Equal(Enumerable.Range(0, 10).Select(static level => $"Level {level} (America,{level},Regular): won at try 1"),
            report.Where(static line => line.Contains("won")).Select(static line => line.Split(',', 4) is [var a, var b, var c, ..] ? $"{a},{b},{c}" : line));
        Assert.DoesNotContain(report, static line => line.StartsWith("error") || line.StartsWith("exception"));
        Assert.Equal("The test has ended.", report[^1]);
    }

    [Fact]
    public void A_level_that_nobody_can_win_is_named_and_passed_over()
    {
        // Stands in for the screen with a blank picture of four bytes a pixel, so that there is
        // something to attach to the error.
        Screen.Reader = static () => new Pixels(2400, 1080, new byte[2400 * 1080 * 4]);
        AutotestSettings.LevelsToPlay = 3;
        EventManager.Subscribe<LevelStarted>(this, static started =>
        {
            // Level indexes start at 0, so this ends the second level as soon as it starts. Each
            // new try raises the event again and is ended in the same way, until the test gives up
            // after five and goes on to the next level.
            if (started.CurLevelId.LevelIndex == 1) MainThread.Post(static () => Scenes.Find<FarmStarter>()!.Level.FarmManager.StartCompleteLevel());
        });
        Play();
        string[] report = ReadReport();
        Assert.Matches(@"^error \[\d+\.jpg\]: Level \(America,1,Regular\) was lost 5 times", Assert.Single(report, static line => line.StartsWith("error")));
        // Seven characters hold "Level" and a single digit, enough for the three levels played
        // here.
        Assert.Equal(["Level 0", "Level 2"], report.Where(static line => line.Contains("won at try 1")).Select(static line => line[..7]));
        byte[] picture = File.ReadAllBytes(Directory.GetFiles(_data, "*.jpg", SearchOption.AllDirectories)[0]);
        // The picture is scaled to a width of 1024: 1080 * 1024 / 2400 is 460.8, cut to 460.
        Assert.Equal(new System.Numerics.Vector2(1024, 460), Pixels.ReadSize(picture));
    }

    /// <summary>Nothing but taps, at the pace of a person, and yet the level is won.</summary>
    [Fact]
    public void A_cook_plays_the_same_levels_with_taps()
    {
        AutotestSettings.Strategy = AutotestStrategyType.Cook;
        AutotestSettings.LevelsToPlay = 2;
        int taps = 0;
        EventManager.Subscribe<FoodApplied>(this, _ => taps++);
        Play();
        string[] report = ReadReport();
        // The number of the try is left open, so the cook may lose before winning; each level must
        // still be won once and in order.
        Assert.Equal(["Level 0", "Level 1"], report.Where(static line => line.Contains("won at try")).Select(static line => line[..7]));
        Assert.DoesNotContain(report, static line => line.StartsWith("error") || line.StartsWith("exception"));
        Assert.InRange(taps, 10, 200);
        Assert.True(_game.LevelTime > 60);
    }

    /// <summary>At some moment of a level: before its first guest, in the middle, or when it is nearly over.</summary>
    [Theory]
    [InlineData("The server falls silent", 0)]
    [InlineData("Somebody leaves the level", 0)]
    [InlineData("Somebody stops the test", 0)]
    [InlineData("The server falls silent", 47)]
    [InlineData("Somebody leaves the level", 23)]
    [InlineData("Somebody leaves the level", 111)]
    [InlineData("Somebody leaves when the level is over", 0)]
    [InlineData("Somebody stops the test", 78)]
    public void However_a_test_ends_the_game_is_as_before(string trouble, int frames)
    {
        // Makes the player's balance one that can be recognised later in the file that was set
        // aside.
        GameState.Instance.BalanceController.AddSoft(4321, "test");
        int own = GameState.Instance.BalanceController.Soft;
        bool atTheEnd = trouble == "Somebody leaves when the level is over";
        // Both events call Spoil, but the flag lets just one of them act: the start of the level
        // in most rows, its end when the trouble comes after the level is over.
        Action<LevelStarted> started = _ => Spoil(!atTheEnd);
        Action<LevelFinished> finished = _ => Spoil(atTheEnd);
        void Spoil(bool isTime) => After(frames, () =>
        {
            if (!isTime) return;
            if (trouble == "The server falls silent") _server.Break(Performance, new Fault.Cut(0));
            else if (trouble.StartsWith("Somebody leaves")) FarmContext.Instance.LoadingService.LoadMainMenu();
            else AutotestManager.Instance!.StopAutotest();
        });
        // The delegates are kept in variables because Unsubscribe needs the same ones. They have
        // to be gone before the second Play, which must run undisturbed.
        EventManager.Subscribe(this, started);
        EventManager.Subscribe(this, finished);
        Play();
        EventManager.Unsubscribe(started);
        EventManager.Unsubscribe(finished);
        // Without this the second test would meet the same dead connection.
        _server.Mend(Performance);
        AssertNothingIsLeft();
        int sessions = Sessions.Length;

        // The farm of the first test is nobody's: the player's own stays where it was put.
        AutotestSettings.LevelsToPlay = 1;
        Play();
        AssertNothingIsLeft();
        // The first test left one session however it ended, and the second added exactly one more.
        Assert.Equal((1, 2), (sessions, Sessions.Length));
        Assert.Contains($"soft=\"{own}\"", File.ReadAllText(Path.Combine(_game.Data, "save.xml.replaced")));
    }

    /// <summary>Whoever starts a test is logged in, and has a farm in the cloud too.</summary>
    [Fact]
    public void The_testers_farm_in_the_cloud_stays_as_it_was()
    {
        string key = Path.Combine(_game.Data, "player.key"), own = File.ReadAllText(key);
        string copy = Assert.Single(CloudCopies);
        AutotestSettings.StartLevelIndex = 5;
        AutotestSettings.LevelsToPlay = 1;
        Play();
        // The tester's folder still has its single save, and the second folder belongs to the
        // player that the test made for itself. The key file now holds that player's key.
        Assert.Equal(1, CloudCopies.Count(file => file.StartsWith(Path.GetDirectoryName(copy)!, StringComparison.Ordinal)));
        Assert.Equal(2, CloudCopies.Select(Path.GetDirectoryName).Distinct().Count());
        Assert.NotEqual(own, File.ReadAllText(key));
        AssertNothingIsLeft();
        // Beginning anew must not put the test player's key or farm in place of what was set aside
        // for the tester.
        CheatHelper.ResetProfile();
        Assert.Equal(own, File.ReadAllText(key + ".replaced"));
        Assert.Equal(2, FarmGlance.Read(GameState.Instance.ReadSetAside()!)?.Level);
    }

    [Fact]
    public void Without_a_server_there_is_no_test()
    {
        using var log = new LogCopy();
        int own = GameState.Instance.BalanceController.Soft;
        // An empty address is not null, so Play passes it on instead of falling back to the
        // running server.
        Play("");
        Assert.Equal(["Nobody would hear of the test: the build has no TestBackendAddress. tools/Server prints one."], log.Errors);
        Assert.Equal(own, GameState.Instance.BalanceController.Soft);
        AssertNothingIsLeft();
    }

    [Fact]
    public void Records_keep_the_order_of_the_log_and_their_number_has_an_end()
    {
        var log = new AutotestLogger();
        log.TraceMessage(TraceType.Log, "one");
        log.TraceMessage(TraceType.Log, "two");
        log.TraceMessage(TraceType.Warning, "three");
        log.TraceMessage(TraceType.Log, "four");
        // Neighbouring messages of type Log are joined into one record, and a record of another
        // type ends the run. That keeps the order: "four" is not added to "one" and "two".
        Assert.Equal([new LogRecord(TraceType.Log, "[Trace]: one$split[Trace]: two"), new LogRecord(TraceType.Warning, "three"),
            new LogRecord(TraceType.Log, "[Trace]: four")], log.TakeAll());
        // Errors are not joined, so 5000 of them, written from several threads, fill the 1000
        // places. One last record counts the other 4000, which makes 1001, and TakeAll leaves the
        // log empty.
        Parallel.For(0, 5000, i => log.TraceMessage(TraceType.Error, $"{i}"));
        List<LogRecord> many = log.TakeAll();
        Assert.Equal(1001, many.Count);
        Assert.StartsWith("4000 more", many[^1].Message);
        Assert.True(log.IsEmpty);
    }

    private static async void After(int frames, Action action)
    {
        // Waits one frame more than asked: even 0 lets one frame pass, so the action never runs
        // inside the event that led to it.
        for (; frames >= 0; frames--) await Frames.Next();
        action();
    }

    private static void AssertNothingIsLeft()
    {
        GameState state = GameState.Instance;
        Assert.False(AutotestManager.IsInstanceExists || Attendance.IsUnattended || PerformanceOverlayHelper.IsOverlayShown);
        Assert.False(state.EndlessGameplayController.IgnoreEventTimer);
        Assert.Empty(state.DefsController.FeatureOverrides);
        // The time scale is checked only where a pause manager exists already.
        if (FarmPauseManager.HasInstance) Assert.Equal(1, FarmPauseManager.Instance.CurTimeScale);
    }

    /// <summary>
    /// Null stands for the running server, so a test can pass an address of its own.
    /// </summary>
    private void Play(string? server = null) => _game.Play(server ?? _server.Address, TimeSpan.FromMinutes(3));

    /// <summary>
    /// Holds only after a single Play, as Single fails on a second report.
    /// </summary>
    private string[] ReadReport() => File.ReadAllLines(Assert.Single(Sessions));
}
