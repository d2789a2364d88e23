/*
 * Times the analytics client against plain file writes, then the scheduler with a full queue. Run
 * repeats CompareWriting in a fresh folder for each round and shows only the last result. Wait
 * then works in that last folder, clears what the client left there, and lets each queued event
 * fail through DeadService before it starts the clock. AppPaths.Data is shared state: it has to be
 * set before a client is made.
 */
using System.Diagnostics;
using QN.Analytics.Custom;

namespace Tillory.Bench;

/// <summary>What it costs to tell our analytics of something, beside the bare writing of its two files; and to have a full list of events that wait.</summary>
internal static class EventRace
{
    /// <summary>
    /// Of the 130 counted turns 65 go to each side, and each turn handles 25 events.
    /// </summary>
    private const int Rounds = 4, Turns = 130, Events = 25, Frames = 10_000;

    public static void Run(TextWriter output)
    {
        string data = Directory.CreateTempSubdirectory("tillory-bench-").FullName;
        World.Start();
        // An exception that the client reports is thrown on, so that a failed write ends the run
        // instead of passing for a quick one.
        var settings = new CustomAnalyticsSettings
        {
            Context = new Node("Analytics"),
            Store = "store",
            Endpoint = "http://127.0.0.1:1",
            AppId = "tillory",
            ApiKey = "key",
            AppVersion = "1.0.0",
            IsEnabled = static () => true,
            WhiteListAllEvents = true,
            LogFormatCallback = static (_, _, _) => { },
            LogExceptionCallback = static exception => throw exception,
        };
        // A full list ends each round. The last one is warm.
        for (int round = 0; round < Rounds; round++)
        {
            // Each round needs an empty folder, since CompareWriting expects to find exactly one
            // stored event.
            AppPaths.Data = Directory.CreateDirectory(Path.Combine(data, $"{round}")).FullName;
            CompareWriting(settings, round == Rounds - 1 ? output : TextWriter.Null);
        }
        Wait(settings with { LogExceptionCallback = static _ => { } }, output);   // so many do not fit on the disk, and it says so
        Directory.Delete(data, recursive: true);
    }

    private static void CompareWriting(CustomAnalyticsSettings settings, TextWriter output)
    {
        var client = new CustomAnalytics(settings, static _ => { });
        var properties = new Dictionary<string, object?> { ["farm_name"] = "America", ["level_number"] = 12, ["score"] = 1500, ["time"] = 83.5f };
        // This first event makes the client write both files, whose bytes then serve as the load
        // for the bare turns.
        client.LogEvent("level_won", properties, Guid.NewGuid());
        string root = Path.Combine(AppPaths.Data, "Analytics"), cache = Path.Combine(root, "Cache"), bare = Path.Combine(AppPaths.Data, "Bare");
        // Single throws unless the cache holds one file, so this has to come before the client
        // logs anything more.
        byte[] state = File.ReadAllBytes(Path.Combine(root, "state.json")), told = File.ReadAllBytes(Directory.GetFiles(cache).Single());
        Directory.CreateDirectory(bare);

        var times = new List<double>[] { [], [] };
        // The twenty turns below zero warm up both sides, ten each.
        for (int turn = -20; turn < Turns; turn++)
        {
            bool isBare = (turn & 1) == 0;
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < Events; i++)
            {
                if (isBare)
                {
                    // The state is written over in place, while each event gets a file with a new
                    // name.
                    File.WriteAllBytes(Path.Combine(AppPaths.Data, "state.json"), state);
                    File.WriteAllBytes(Path.Combine(bare, Guid.NewGuid().ToString()), told);
                }
                else
                {
                    client.LogEvent("level_won", properties, Guid.NewGuid());
                }
            }
            // A turn's time is divided by its 25 events, which gives microseconds for one.
            if (turn >= 0) times[turn & 1].Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds / Events);
        }
        double files = GetUndisturbed(times[0]), whole = GetUndisturbed(times[1]);
        output.WriteLine($"An event takes {whole:0} µs, and the bare writing of its two files {files:0} µs: {whole / files:0.00} times as long.");
    }

    /// <summary>All have failed once, and wait for their next try.</summary>
    private static void Wait(CustomAnalyticsSettings settings, TextWriter output)
    {
        var files = new AnalyticsStateManager(settings);
        // Events left from the last round would add to the queue, so they go before it is made.
        foreach (Guid id in files.GetPersistedEvents()) files.DeleteEvent(id);
        var queue = new EventQueue(settings, files);
        var scheduler = new EventScheduler(settings, settings.Context.Add<AnalyticsUpdateTrigger>(), files, queue, new DeadService());
        scheduler.Update();
        for (int i = 0; i < settings.QueueSizeHardLimit; i++) queue.Enqueue("level_won", Guid.Empty, null, [], []);
        // There is one update for each event, so the first failures are over before the measuring
        // begins.
        for (int i = 0; i < settings.QueueSizeHardLimit; i++) scheduler.Update();

        long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++) scheduler.Update();
        // Read before the report is put together, or its text would count as allocated by the
        // frames.
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        output.WriteLine($"With {queue.TotalSize} waiting events a frame takes {Stopwatch.GetElapsedTime(start).TotalMicroseconds / Frames:0.0} µs more. "
            + $"{Frames} frames allocate {bytes} bytes.");
    }

    /// <summary>Other programs only ever make a turn longer.</summary>
    private static double GetUndisturbed(List<double> times) => times.Order().ElementAt(times.Count / 10);

    /// <summary>
    /// Answers within the call and without a network, so the times hold only the work of the
    /// scheduler and the queue.
    /// </summary>
    private sealed class DeadService : IEventLogger
    {
        public void LogEvents(IReadOnlyList<AnalyticsEventState> eventStates, Component context, Action<Guid, EventStatus> eventHandler)
        {
            foreach (AnalyticsEventState state in eventStates) eventHandler(state.Id, new EventStatus(EventStatusState.ConnectionFailed, -1, "Cannot connect"));
        }
    }
}
