/*
 * Runs a new headless game for each of 365 days on one save folder and one clock, so that progress
 * carries over from game to game. Live lets Visit open the game and clear its windows, then wins
 * levels by calls and events without playing them, closes the game and moves the clock on. Answer
 * notes windows and OnWritten errors in lists that span the year, from which Live draws the report
 * and the verdict.
 */
namespace Tillory.Balance;

/// <summary>
/// A year of somebody who opens the game once a day, wins a level, and another one on the road if one is open: what the menu shows them by itself.
/// </summary>
internal sealed class MenuYear : IDisposable
{
    private const int Days = 365, MostWindows = 20;
    private const float FrameTime = 1 / 10f, TimeToRead = 3;

    private static readonly string[] Offers = [nameof(SaleWindow), nameof(StarterPackWindow), nameof(NoAdsOfferWindow)];

    private readonly string _data = Directory.CreateTempSubdirectory("menuyear").FullName;
    /// <summary>
    /// Live moves it by a day and Visit by the frames in which windows are read, so each visit
    /// begins a little later in the day than the one before.
    /// </summary>
    private readonly PlayerClock _clock = new() { Now = new DateTimeOffset(2026, 12, 18, 9, 0, 0, TimeSpan.Zero) };
    private readonly List<string> _errors = [], _windows = [], _roads = [];
    private Headless _game = null!;

    /// <summary>
    /// Read anew each time, because each day has a game of its own: a reference kept overnight
    /// would belong to a closed one.
    /// </summary>
    private static GameState State => GameState.Instance;
    private static StrikeEventController Road => State.StrikeEventController;

    /// <summary>False when something was wrong.</summary>
    public static bool Tell()
    {
        using var year = new MenuYear();
        return year.Live();
    }

    public void Dispose()
    {
        EngineConsole.Written -= OnWritten;
        _game.Dispose();
        Directory.Delete(_data, true);
    }

    private bool Live()
    {
        File.WriteAllText(Path.Combine(_data, "save.xml"),
            """<root client="35000017" version="25"><progress farm="America" level="15"/><comics shown="true"/><balance soft="3000"/></root>""");
        EngineConsole.Written += OnWritten;
        int daysWithoutRoad = 0, mostOffers = 0;
        LevelId? last = null;
        for (int day = 0; day < Days; day++)
        {
            int seen = _windows.Count;
            Visit();
            // A save that one can read is expected by makers only.
            if (day == 0) _errors.Clear();
            // Only windows added since today's visit began are counted: a sale and a starter pack
            // on one day make 2, and the year fails above 1.
            mostOffers = Math.Max(mostOffers, _windows.Skip(seen).Count(Offers.Contains));
            // A road is added only when it differs from the last one noted. Days on A, A, B, A
            // give three entries but two different ones, and the verdict is false.
            if (Road.ActiveEventIsPlayable && Road.ActiveEventId is { } road && _roads.LastOrDefault() != road) _roads.Add(road);
            // A day on which the current road has already been walked to its end is no gap.
            if (!Road.ActiveEventIsPlayable && !Road.EventInfos.Any(info => Road.IsAcceptedTimeForEvent(info) && Road.IsEventCompleted(info)))
                daysWithoutRoad++;
            if (Road is { ActiveEventIsPlayable: true, ActiveEventCurLevelId: { } next }) Win(next);
            Win(last = State.ProgressController.LevelToPlay);
            _game.Step(10);
            _game.Dispose();
            _clock.Now += TimeSpan.FromDays(1);
        }
        Console.WriteLine($"{Days} visits, the last before {last}; {_roads.Count} roads, {_roads.Distinct().Count()} of them different; "
            + $"{daysWithoutRoad} days without one; at most {mostOffers} offers a visit");
        foreach ((string window, int count) in _windows.CountBy(static window => window).OrderByDescending(static window => window.Value))
            Console.WriteLine($"{count,5} {window}");
        foreach ((string error, int count) in _errors.CountBy(static error => error).Take(20)) Console.WriteLine($"{count} x {error}");
        return _errors.Count == 0 && daysWithoutRoad == 0 && mostOffers <= 1 && _roads.Distinct().Count() == _roads.Count;
    }

    /// <summary>
    /// Road levels bypass ProgressController, so only the two events tell of them.
    /// </summary>
    private static void Win(LevelId level)
    {
        if (!level.IsStrikeEvent) State.ProgressController.StartLevel(level);
        EventManager.Fire(new LevelStarted(level));
        if (!level.IsStrikeEvent) State.ProgressController.FinishLevel(level, 9, won: true);
        EventManager.Fire(new LevelFinished(level, 9, [], 1, LevelWon: true, Preemptively: false, LevelLimitType.None));
    }

    private void Visit()
    {
        _game = Campaign.OpenGame(_data, _clock);
        Scenes.Load("EntryPoint");
        for (long end = Environment.TickCount64 + 60_000; !Campaign.IsMenuOpen; Thread.Yield())
        {
            if (Environment.TickCount64 > end) throw new TimeoutException("The menu did not open. " + string.Join('\n', _errors));
            _game.Step(1, FrameTime);
        }
        // They know all lessons and stories.
        State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        State.DefsController.SetFeatureOverride(FeatureNames.Story, false);
        WindowManager windows = FarmContext.Instance.WindowManager;
        // Each round lets about 30 frames pass before it looks. Only a round without windows ends
        // the visit well, so at most 19 can be answered before the 20 rounds are used up and an
        // error is added.
        for (int visit = 0; visit < MostWindows; visit++)
        {
            for (float time = 0; time < TimeToRead; time += FrameTime)
            {
                _game.Step(1, FrameTime);
                _clock.Now += TimeSpan.FromSeconds(FrameTime);
            }
            if (!windows.HasWindows) return;
            Answer(windows);
        }
        _errors.Add($"{windows.CurrentWindow?.Window} cannot be closed.");
    }

    private void Answer(WindowManager windows)
    {
        string window = windows.CurrentWindow?.Window?.GetType().Name ?? "";
        // Noted before the answer, so a window that stays open is counted again in each round.
        _windows.Add(window);
        if (windows.CurrentWindow?.Window is UpgradesDeliveryWindow) _game.Tap("Claim");
        else if (windows.CurrentWindow?.Window is OfferWarningWindow) _game.Tap("Yes");
        else MainThread.Post(() => windows.TryToHideByBackButton());
    }

    private void OnWritten(ConsoleRecord record)
    {
        if (record.Kind is not (ConsoleKind.Log or ConsoleKind.Warning)) _errors.Add(record.Text.ReplaceLineEndings(" "));
    }
}
