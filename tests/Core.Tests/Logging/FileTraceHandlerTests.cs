/*
 * Checks how a FileTraceHandler turns traced records into the lines of a session file, and when
 * held records reach the disk. Four tests build a handler on a temporary folder and a hand-set
 * clock, trace through it and read the file back by its FilePath; the fifth goes through Log and
 * LogUtility instead. Init writes the opening lines of the session, so expected line counts depend
 * on whether a test has called it.
 */
namespace Tillory.Tests.Logging;

public sealed class FileTraceHandlerTests : LoggingTests
{
    /// <summary>
    /// Hour, minute and second have one digit each, which shows that the file name takes them
    /// unpadded (9_5_7) while a line's stamp pads them (09:05:07).
    /// </summary>
    private readonly TestClock _clock = new(new DateTime(2024, 3, 7, 9, 5, 7));
    private readonly TempFolder _folder = new();

    [Fact]
    public void A_session_is_written_line_by_line_in_its_order()
    {
        FileTraceHandler log = Create(_folder.Path);
        log.Init();
        log.Trace(Tags.Kitchen, TraceType.Log, "first");
        log.Trace(NoTag, TraceType.Log, "second\nline");
        // The two lines are the empty one and START SESSION from Init; both plain records are
        // still held back.
        Assert.Equal(2, ReadLines(log).Length);

        // The clock moves while two records wait. Both come out stamped 09:05:09, so a stamp is
        // taken when a record is written, not when it is traced.
        _clock.Now = _clock.Now.AddSeconds(2);
        log.Trace(LogTag.System, TraceType.Warning, "third");
        log.TraceException(new FormatException("broken"), important: false);
        log.Trace(Tags.Kitchen, TraceType.Log, "last");
        log.EndSession();

        Assert.Equal("QN_Log_0.35.0.17_9_5_7.log", Path.GetFileName(log.FilePath));
        Assert.Equal(
            [
                "",
                "[D:] 03/07/2024 09:05:07; [M:] START SESSION. v0.35.0.17",
                "[D:] 09:05:09; [Tg:] Kitchen; [Tp:] Log; [M:] first",
                "[D:] 09:05:09; [Tg:] ; [Tp:] Log; [M:] second",
                "line",
                "[D:] 09:05:09; [Tg:] System; [Tp:] Warning; [M:] third",
                "[D:] 09:05:09; [Tg:] Utils; [Tp:] Exception; [M:] Exception (important: False): 'System.FormatException: broken'",
                "[D:] 09:05:09; [Tg:] Kitchen; [Tp:] Log; [M:] last",
                "[D:] 03/07/2024 09:05:09; [M:] END SESSION",
            ],
            ReadLines(log));
    }

    [Fact]
    public void Plain_records_reach_the_file_every_three_seconds_even_while_the_game_stands_still()
    {
        Engine.World.Start();
        FileTraceHandler log = Create(_folder.Path);
        log.Init();
        log.Trace(Tags.Kitchen, TraceType.Log, "waits");
        // At scale zero game time stands still, so the wait has to run on real time: 2.9 seconds
        // are too few, and 0.2 more pass the three-second mark.
        Engine.Time.Scale = 0;
        Engine.World.Step(2.9f);
        Assert.Equal(2, ReadLines(log).Length);

        Engine.World.Step(0.2f);
        Assert.EndsWith("waits", ReadLines(log)[^1]);

        Engine.World.Quit();
        Assert.EndsWith("END SESSION", ReadLines(log)[^1]);
    }

    [Fact]
    public void Records_of_many_threads_stay_whole()
    {
        FileTraceHandler log = Create(_folder.Path);
        // Init is left out because its empty line has no "record" in it: IndexOf would give -1 and
        // the range would throw. Threads finish in no fixed order, so both sides are sorted before
        // comparing.
        Parallel.For(0, 400, i => log.Trace(Tags.Kitchen, i % 7 == 0 ? TraceType.Warning : TraceType.Log, $"record {i}"));
        log.Flush();

        IEnumerable<string> records = ReadLines(log).Select(line => line[line.IndexOf("record")..]);
        Assert.Equal(Enumerable.Range(0, 400).Select(i => $"record {i}").Order(), records.Order());
    }

    [Fact]
    public void A_file_that_cannot_be_written_is_reported_once_and_troubles_nobody()
    {
        // The folder is named but not created, so the file cannot be opened. Init and Trace both
        // meet this, yet one console line tells of it and neither throws.
        FileTraceHandler log = Create(_folder["missing"]);
        log.Init();
        log.Trace(Tags.Kitchen, TraceType.Error, "lost");

        Assert.Single(Lines, line => line.Contains("missing"));
    }

    [Fact]
    public void File_logging_takes_the_place_of_the_console_until_it_is_switched_off()
    {
        LogUtility.OverrideFileLoggingEnabled = true;
        Restart();
        Log.TraceError(Tags.Kitchen, "into the file");
        var log = Assert.IsType<FileTraceHandler>(Log.Handler);
        LogUtility.OverrideFileLoggingEnabled = false;
        Log.TraceError(Tags.Kitchen, "onto the console");

        Assert.EndsWith("into the file", ReadLines(log)[^1]);
        Assert.Equal(["Error: onto the console"], Game.Extended.Records);
    }

    private FileTraceHandler Create(string folder) => new(LogUtility.TagUtility, "0.35.0.17", folder, _clock);

    private static string[] ReadLines(FileTraceHandler log) => File.ReadAllLines(log.FilePath);
}
