/*
 * Runs the whole race inside a single Draw call, once the window has had thirty calls to settle.
 * Draw starts a local server with an ad service, opens the level and calls Race, which plays even
 * turns without ads and odd turns with them. SeeAds uses up the stored ads, and the gate _delivery
 * holds back the server's answers until the timed frames begin. Play times one frame, and _cached,
 * raised by the ad service's notes, tells Race when the first two ads are stored.
 */
using System.Diagnostics;
using Microsoft.Xna.Framework;
using Quarnel.VentrixAdNetwork;
using Quarnel.VentrixAdNetwork.Init;
using Tillory.Engine.Desktop;
using Tillory.Server;
using Tillory.Server.Ads;
using Tillory.Tests;
using Color = Microsoft.Xna.Framework.Color;

namespace Tillory.Bench;

/// <summary>What the ad network costs who cooks: the busiest kitchen on the screen, in turns without it and while it fetches and stores two ads.</summary>
internal sealed class AdNetworkRace(TextWriter output) : RaceWindow
{
    /// <summary>
    /// Each side gets half of the turns, so each list ends with 20 * 60 = 1200 frame times.
    /// </summary>
    private const int Turns = 40, Frames = 60, FramesOfATap = 30;

    private readonly DrawList _list = new();
    private ScriptedWindows _windows = null!;

    /// <summary>Closed, the server thinks: what is drawn of an ad that was seen does not count, as nobody cooks meanwhile.</summary>
    private readonly ManualResetEventSlim _delivery = new(true);

    private int _frame, _cached;

    private static AdCommonSettings Quiet { get; } = new()
    {
        LogFormatCallback = static (_, _, _) => { },
        InternetReachabilityCallback = static () => Reachability.LocalNetwork,
    };

    public static void Run(TextWriter output)
    {
        using var window = new AdNetworkRace(output);
        ((Game)window).Run();
    }

    protected override void Draw(GameTime gameTime)
    {
        // A new window has its size only after a while.
        if (_frame++ < 30) return;
        using LocalServer server = LocalServer.Start("build/content").GetAwaiter().GetResult();
        var ads = new AdService(Path.Combine("build", "content", "configs", "ad_network"));
        ads.Noted += note => _cached += note.What == "event ad_cached" ? 1 : 0;
        ads.AnswerFor = _ =>
        {
            _delivery.Wait();
            return null;
        };
        server.Services.Insert(0, ads);
        using LevelGame game = BusyLevel.Open();
        game.WaitsForDisk = false;
        Engine.Screen.SetSize(Width, Height);
        _windows = new ScriptedWindows();
        Race(game, AdNetworkFactory.Create(Quiet, SettingsFor(server.Address), _windows));
        Exit();
    }

    private void Race(LevelGame game, IAdNetwork network)
    {
        List<BaseCookingPlace> machines = Scenes.FindAll<BaseCookingPlace>();
        // Index 0 holds the frames without ads and index 1 those with them, to match turn & 1.
        var times = new List<double>[] { [], [] };
        while (_cached < 2) Play(game);
        // Turns -4 to -1 warm up and are not recorded. The lowest bit also works below zero: -3 &
        // 1 is 1, so the warm-up sees ads too.
        for (int turn = -4; turn < Turns; turn++)
        {
            if ((turn & 1) == 1)
            {
                // The gate has to close before the ads are seen, or the next ones could arrive
                // during frames that nobody times.
                _delivery.Reset();
                SeeAds(network);
            }
            // Both kinds of turn play these 30 untimed frames, so that they enter the timed ones
            // alike.
            for (int frame = 0; frame < Frames / 2; frame++) Play(game);
            _delivery.Set();
            for (int frame = 0; frame < Frames; frame++)
            {
                // Taps fall on frames 0 and 30, at machines 0 and 3, wrapped round by the length
                // of the list.
                if (frame % FramesOfATap == 0) game.Tap(machines[frame / FramesOfATap * 3 % machines.Count]);
                double time = Play(game);
                if (turn >= 0) times[turn & 1].Add(time);
            }
        }
        // Slow reads by position and needs rising order.
        foreach (List<double> turns in times) turns.Sort();
        output.WriteLine($"A frame of a busy level takes {times[0].Average():0.00} ms, and {times[1].Average():0.00} ms while ads are fetched: "
            + $"{times[1].Average() / times[0].Average():0.000} times as long; "
            + $"the slowest hundredth begins at {Slow(times[0]):0.0} and {Slow(times[1]):0.0} ms: "
            + $"{Slow(times[1]) / Slow(times[0]):0.000} times. {_cached} ads were stored.");
    }

    /// <summary>For each one that was seen, the next is fetched.</summary>
    private void SeeAds(IAdNetwork network)
    {
        network.ShowInterstitialAd("", static (_, _) => { });
        _windows.Close(CloseReason.Completed);
        network.ShowRewardedAd("", static (_, _) => { });
        _windows.Close(CloseReason.Completed);
    }

    private double Play(LevelGame game)
    {
        long start = Stopwatch.GetTimestamp();
        game.Wait(LevelGame.FrameTime);
        World.Draw(_list);
        Painter.Draw(_list);
        // Whoever reads has to wait until all is drawn.
        GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), new Color[1], 0, 1);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// Of 1200 times it takes index 1188, so the twelve slowest frames begin there.
    /// </summary>
    private static double Slow(List<double> sorted) => sorted[sorted.Count * 99 / 100];

    private static AdNetworkSettings SettingsFor(string server) => new()
    {
        Platform = "QA",
        Servers = new AdNetworkServers { Ads = server, Content = server, Ip = server + "/ads/ip", Events = server + "/ads" },
    };
}
