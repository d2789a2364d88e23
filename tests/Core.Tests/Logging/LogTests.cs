/*
 * Checks which records the static Log lets through, how it words them and which handlers get them.
 * A record is judged by its type and tag against what was switched on for the device, else against
 * the settings, else against defaults; what passes is observed in two places, the console (Lines)
 * and the game's own logger (Game.Extended.Records). Settings are read at the first use after a
 * reset, so a test may assign them without a restart as long as nothing has been logged yet, and
 * needs Restart afterwards.
 */
using System.Runtime.CompilerServices;

namespace Tillory.Tests.Logging;

public sealed class LogTests : LoggingTests
{
    [Fact]
    public void Without_settings_only_errors_are_written_whatever_their_tag()
    {
        Log.Trace(Tags.Kitchen, "plain");
        Log.TraceWarning(Tags.Kitchen, "warning");
        Log.TraceError(NoTag, "unknown tag");
        Log.TraceErrorFormat(Tags.Kitchen, "{0} is {1:X}{2}", "code", 255, null);

        // Duplicate reports are filtered out because Tags.Internet shares its number with
        // LogTag.Web, which puts an error of its own on the console. In the formatted text 255 as
        // X gives FF and the null argument gives nothing.
        Assert.Equal(["Error [] unknown tag", "Error [Kitchen] code is FF"], Lines.Where(line => line.StartsWith("Error") && !line.Contains("Duplicated")));
        Assert.Equal(["Error: unknown tag", "Error: code is FF"], Game.Extended.Records);
    }

    [Fact]
    public void Any_tag_means_any_that_has_a_name()
    {
        // The number 999 has no name, so AnyTag does not cover it; the last record has a known tag
        // but fails on its type.
        Settings = new LogSettings { AnyTag = true, Types = [TraceType.Warning], BuildHandlers = [HandlerType.ConsoleHandler] };

        Log.TraceWarning(Tags.Kitchen, "known");
        Log.TraceWarning(NoTag, "unknown");
        Log.Trace(Tags.Kitchen, "wrong type");

        Assert.Equal(["Warning: known"], Game.Extended.Records);
    }

    [Fact]
    public void What_was_switched_on_this_device_holds_for_the_next_start_too()
    {
        // Both setters store their choice at once: tags as numbers joined by a bar, types by name.
        // The restart then has to find them in the device storage, as no settings are given here.
        LogUtility.ActiveTypes = new HashSet<TraceType> { TraceType.Error, TraceType.Log };
        LogUtility.ActiveTags = new HashSet<int> { LogTag.Xml, Tags.Orders };
        Assert.Equal("8|118", Game.DeviceStorage.GetString("LogTags"));
        Assert.Equal("Error|Log", Game.DeviceStorage.GetString("LogTypes"));

        Restart();
        Log.Trace(Tags.Orders, "on");
        Log.Trace(Tags.Kitchen, "off");
        Assert.Equal(["Log: on"], Game.Extended.Records);

        // An empty set silences all tags for the running session, but after a restart it counts as
        // no choice. The stored types Error and Log still hold, which is why a plain record gets
        // through again.
        LogUtility.ActiveTags = new HashSet<int>();
        Log.Trace(Tags.Orders, "all off");
        Restart();
        Log.Trace(Tags.Kitchen, "back to the settings");
        Assert.Equal(["Log: on", "Log: back to the settings"], Game.Extended.Records);
    }

    [Fact]
    public void A_tag_number_used_twice_is_reported_and_named_by_the_game()
    {
        // LogTag.Web and Tags.Internet are both 10. The clash is reported before the first record,
        // under no tag, and the game's name wins over the built-in one.
        Log.TraceError(LogTag.Web, "no connection");

        Assert.Equal(["Error [] Duplicated log tags for 10: 'Internet' and 'Web'", "Error [Internet] no connection"], Lines);
    }

    [Fact]
    public void The_console_leaves_out_records_of_the_system_tag()
    {
        Log.TraceError(LogTag.System, "hidden");

        Assert.DoesNotContain(Lines, line => line.Contains("hidden"));
        Assert.Empty(Game.Extended.Records);
    }

    [Fact]
    public void Handlers_are_called_in_the_order_of_the_settings_and_as_often_as_they_are_named()
    {
        // None adds no handler, so the two console entries write the record twice.
        Settings = new LogSettings { BuildHandlers = [HandlerType.ConsoleHandler, HandlerType.None, HandlerType.ConsoleHandler] };
        Log.TraceError(Tags.Kitchen, "twice");
        Assert.Equal(["Error: twice", "Error: twice"], Game.Extended.Records);

        // Settings that name no handler differ from missing settings: here even an error goes
        // nowhere, and the count stays at the two records from before.
        Settings = new LogSettings();
        Restart();
        Log.TraceError(Tags.Kitchen, "nowhere");
        Assert.Equal(2, Game.Extended.Records.Count);
    }

    [Fact]
    public void A_build_brings_its_settings_as_a_resource()
    {
        using var folder = new TempFolder();
        byte[] text = """<LogSettings tags="100" types="Warning Log" buildHandlers="ConsoleHandler"/>"""u8.ToArray();
        // The settings are an XML record named LogSettings in the resources bundle, with types
        // parted by a space. The bundle must be open until the first trace has read them, so
        // Assets.Close comes after both calls.
        BundleFile.Write(folder["resources.bundle"], "resources", [], [(AssetKind.Record, "LogSettings", text)]);
        Assets.Open(folder.Path);
        UseResource();

        Log.Trace(Tags.Kitchen, "on");
        Log.Trace(Tags.Orders, "off");
        Assets.Close();

        Assert.Equal(["Log: on"], Game.Extended.Records);
    }

    [Fact]
    public void Settings_that_cannot_be_read_give_way_to_the_defaults_and_are_reported()
    {
        // The source fails at the first trace. The exception is reported as important, and the
        // same record is then judged by the defaults, under which errors pass.
        LogUtility.SettingsSource = () => throw new FormatException("broken settings");

        Log.TraceError(Tags.Kitchen, "still written");

        Assert.Equal(["FormatException: broken settings, True", "Error: still written"], Game.Extended.Records);
    }

    [Fact]
    public void An_exception_that_was_never_thrown_shows_where_it_was_logged()
    {
        // An exception that was never thrown has no stack trace, so it is logged inside a
        // WrapperException that records the caller's frames; a WrapperException passed in directly
        // is not wrapped again. Null is handed back as null and leaves no record, hence two
        // origins and two records.
        LogNewException();
        Log.TraceException(new WrapperException("made here"), important: false);
        Assert.Null(Log.TraceException<Exception>(null));

        string[] origins = [.. Console.Exceptions.Select(exception => exception.StackTrace!.Split('\n')[0])];
        Assert.Contains(nameof(LogNewException), origins[0]);
        Assert.Contains(nameof(An_exception_that_was_never_thrown_shows_where_it_was_logged), origins[1]);
        Assert.Equal(
            ["WrapperException: Exception of type 'FormatException' with missing stacktrace (trace frames recorded)., True",
                "WrapperException: made here, False"],
            Game.Extended.Records);
    }

    [Fact]
    public void A_format_that_does_not_fit_its_arguments_is_written_as_it_is()
    {
        // The format asks for a second argument that is not there. Instead of throwing, the log
        // writes the raw format with the given arguments in brackets behind it.
        Log.TraceErrorFormat(Tags.Kitchen, "{0} of {1}", "one");

        Assert.Equal(["Error: {0} of {1} (one)"], Game.Extended.Records);
    }

    [Fact]
    public void Missing_things_are_named()
    {
        Log.TraceErrorIfNull(Tags.Kitchen, "pan", null);
        // An asset with empty text is still an object, so it is not missing and leaves no record.
        Log.TraceErrorIfNull(Tags.Kitchen, "pot", new TextAsset(""));
        Log.TraceErrorIfNullOrEmpty(Tags.Kitchen, null, "dishes", null);
        Log.TraceErrorIfNullOrEmpty(Tags.Kitchen, null, "guests", Array.Empty<int>());

        Assert.Equal(["Error: Missing pan", "Error: Collection dishes is null", "Error: Collection guests is empty"], Game.Extended.Records);
    }

    [Fact]
    public void A_switched_off_record_costs_no_memory()
    {
        // The first call gets one-time work such as reading the settings out of the way, which
        // would otherwise count as memory of the loop. The loop fails if a call builds a string or
        // an argument array before it checks whether the record is on.
        Log.TraceFormat(Tags.Kitchen, "{0}", "warm");

        Assert.Equal(0, Allocated.By(() =>
        {
            for (int i = 0; i < 1000; i++)
            {
                Log.Trace(Tags.Kitchen, "off");
                Log.TraceFormat(Tags.Kitchen, "{0} {1}", "off", "too");
            }
        }));
    }

    /// <summary>
    /// Inlined, this method would have no stack frame, and the test that looks for its name in the
    /// recorded trace would fail.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void LogNewException() => Log.TraceException(new FormatException("never thrown"));
}
