using System.Text.Json;
using QN.Analytics.Custom;
using Tillory.Server.Events;

namespace Tillory.Tests;

/// <summary>Our own client and our own server, with all that can go wrong between them.</summary>
public sealed class EventClientTests : ServerTest, IAsyncLifetime
{
    private const string Backend = "EventReceiver/batch";

    private readonly string _folder = AppPaths.Data;
    private readonly TempFolder _data = new(), _device = new();
    private readonly List<Exception> _reports = [];
    private ServerKeys _keys = null!;
    private bool _isEnabled = true;

    async Task IAsyncLifetime.InitializeAsync()
    {
        await InitializeAsync();
        AppPaths.Data = _device.Path;
        _keys = ServerKeys.Open(_data.Path);
        Server.Services.Add(new EventService(_keys, _data.Path));
    }

    async Task IAsyncLifetime.DisposeAsync()
    {
        AppPaths.Data = _folder;
        await DisposeAsync();
        _data.Dispose();
        _device.Dispose();
    }

    [Fact]
    public void Whatever_happens_on_the_way_each_event_counts_once()
    {
        var chance = new Random(3);
        CustomAnalytics client = Open();
        int sent = 0;
        for (int round = 0; round < 12; round++)
        {
            Fault? fault = chance.Next(4) switch
            {
                0 => new Fault.Status(500),
                1 => new Fault.Cut(5),
                2 => new Fault.Instead("<html>Welcome"u8.ToArray()),
                _ => null,
            };
            if (fault == null) Server.Mend(Backend);
            else Server.Break(Backend, fault);
            for (int i = 0; i < 35; i++, sent++) Tell(client, "level_start", ("farm_name", "America"), ("level_number", 1 + sent % 3));
            int asked = Server.Answers.Count;
            StepUntil(() => Server.Answers.Count > asked);
            Step(frames: chance.Next(3));
            if (chance.Next(2) == 0) client = Open();
        }
        Server.Mend(Backend);
        client = Open();
        for (int i = 0; i < 40 && client.QueueSize > 0; i++)
        {
            // The last few wait for company, or for half a minute.
            for (int more = 0; more < 31 && client.QueueSize is > 0 and < 31; more++, sent++)
                Tell(client, "level_start", ("farm_name", "America"), ("level_number", 1 + sent % 3));
            int asked = Server.Answers.Count;
            StepUntil(() => Server.Answers.Count > asked);
            Step(frames: 5);
            if (client.QueueSize < 31) break;
            client = Open();
        }
        // What still waits may have arrived already; only its answer was lost.
        Guid[] arrived = [.. EventReport.Read(_data.Path).Select(static told => told.Id)];
        Guid[] waiting = [.. Directory.GetFiles(_device["Analytics/Cache"]).Select(static file => Guid.Parse(Path.GetFileName(file)))];
        // On a busy machine some fail so often that they are given up, which is reported.
        IEnumerable<Guid> givenUp = _reports.Where(static report => report.Message.Contains("discard it")).Select(static report => Guid.Parse(report.Message.Split(' ')[2]));
        Assert.Equal((sent, arrived.Length), (arrived.Union(waiting).Union(givenUp).Count(), arrived.Distinct().Count()));
        Assert.Equal(arrived.Length, EventReport.CountLevels(_data.Path).Values.Sum(static counts => counts[0]));
        Assert.InRange(arrived.Length, 300, sent);
    }

    /// <summary>It may have been won after all, and says neither the farm's name nor the level's number.</summary>
    [Fact]
    public void The_report_counts_a_suspended_level_by_its_end()
    {
        File.WriteAllLines(EventReport.FileIn(_data.Path), new[]
        {
            Write("level_start", ("farm_name", "America"), ("level_number", "4")), Write("level_suspended", ("farm_number", "1"), ("farm_level", "4")),
            Write("level_won", ("farm_name", "America"), ("level_number", "4")),
        });
        Assert.Equal([1, 1, 0, 0], Assert.Single(EventReport.CountLevels(_data.Path)).Value);

        static string Write(string name, params (string Key, string? Value)[] properties) => JsonSerializer.Serialize(
            new ToldEvent(Guid.NewGuid(), name, default, default, properties.ToDictionary(static pair => pair.Key, static pair => pair.Value), []));
    }

    [Fact]
    public void An_event_lies_on_the_disk_before_anybody_goes_on()
    {
        CustomAnalytics client = Open();
        client.SetUserProperty("language", "German");
        Tell(client, "level_won", ("level_number", 4), ("closeness", 0.5f), ("hard", true), ("nothing", null));
        string file = Assert.Single(Directory.GetFiles(Path.Combine(_device.Path, "Analytics", "Cache")));
        // It tells the player's address.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(_device["Analytics"]));
        using JsonDocument document = JsonDocument.Parse(File.ReadAllText(file));
        JsonElement told = document.RootElement;
        Assert.Equal("Id EventName SessionId UserId EventTime UserProperties EventProperties RetryCount LastRequestTime IsLastConnectionError",
            string.Join(' ', told.EnumerateObject().Select(static member => member.Name)));
        Assert.Equal("""{"level_number":"4","closeness":"0.5","hard":"True","nothing":""}""", told.GetProperty("EventProperties").ToString());
        JsonElement user = told.GetProperty("UserProperties");
        Assert.Equal(("German", "1", "1.2.3.0"), (Get("language"), Get("user_event_counter"), Get("start_version")));

        Assert.Matches(@"^.*; \d+ MHz; x[1-9]\d*$", Get("cpu"));
        Assert.Equal(("0", ""), (Get("vram"), Get("gpu")));

        _isEnabled = false;
        Tell(client, "level_won");
        Assert.Equal(1, client.QueueSize);

        string? Get(string name) => user.GetProperty(name).GetString();
    }

    /// <summary>The service says in words of its own why it refuses one.</summary>
    [Fact]
    public void A_refused_event_does_not_hold_the_others()
    {
        CustomAnalytics client = Open();
        for (int i = 0; i < 31; i++) Tell(client, "level_start");
        string[] events = [.. Directory.GetFiles(_device["Analytics/Cache"]).Select(static file => Path.GetFileName(file))];
        object[] reasons = [new { Details = "Too short", Fields = new object[] { "a", 1 } }];
        Server.Break(Backend, new Fault.Instead(JsonSerializer.SerializeToUtf8Bytes(
            new { Results = events.ToDictionary(static id => id, id => new { Success = id != events[0], ValidationErrors = reasons }) })));
        StepUntil(() => client.QueueSize < 31);
        Assert.Equal(events[0], Path.GetFileName(Assert.Single(Directory.GetFiles(_device["Analytics/Cache"]))));
        Assert.Empty(_reports);
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{\"FirstSeen\":")]
    public void A_broken_memory_is_reported_and_begun_anew(string text)
    {
        Directory.CreateDirectory(_device["Analytics"]);
        File.WriteAllText(_device["Analytics/state.json"], text);
        CustomAnalytics client = Open();
        Assert.Single(_reports);
        Tell(client, "level_won");
        Assert.Equal(1, client.QueueSize);
        Open();
        Assert.Single(_reports);
    }

    [Fact]
    public void Sessions_and_updates_are_told_once()
    {
        CustomAnalytics client = Open();
        client.TryLogUpdateVersion();
        client.StartNewSession(DateTime.UnixEpoch, Guid.Empty);
        client = Open("1.3.0.0");
        client.TryLogUpdateVersion();
        client.TryLogUpdateVersion();
        client.EndPreviousSession(DateTime.UnixEpoch, Guid.Empty);
        client.EndPreviousSession(DateTime.UnixEpoch, Guid.Empty);
        client.StartNewSession(DateTime.UnixEpoch, Guid.Empty);
        AnalyticsEventState[] events = [.. Directory.GetFiles(_device["Analytics/Cache"])
            .Select(static file => JsonSerializer.Deserialize<AnalyticsEventState>(File.ReadAllText(file))!).OrderBy(static told => told.EventTime)];
        Assert.Equal(["start_session 0", "update_version ", "end_session 0", "start_session 1"],
            events.Select(static told => $"{told.EventName} {told.EventProperties.GetValueOrDefault("session_index")}"));
        Assert.Equal(events[0].SessionId, events[2].SessionId);
        Assert.NotEqual(events[2].SessionId, events[3].SessionId);
        Assert.Equal("1.2.3.0", events[1].EventProperties["previous_version"]);
    }

    [Fact]
    public void When_too_many_events_wait_the_oldest_go()
    {
        Directory.CreateDirectory(_device["Analytics/Cache"]);
        for (int i = 0; i < 2000; i++) File.WriteAllText(_device[$"Analytics/Cache/{Guid.NewGuid()}"], "{}");
        File.WriteAllText(_device["Analytics/Cache/note"], "no event");
        CustomAnalytics client = Open();
        Tell(client, "level_won");
        Assert.Equal(1950, client.QueueSize);
        Assert.IsType<QN.Analytics.Custom.Exceptions.QueueOverflowException>(Assert.Single(_reports));
    }

    private static void Tell(CustomAnalytics client, string name, params (string Name, object? Value)[] properties) =>
        client.LogEvent(name, properties.ToDictionary(static property => property.Name, static property => property.Value), Guid.Empty);

    /// <summary>The program starts anew on the same device.</summary>
    private CustomAnalytics Open(string version = "1.2.3.0")
    {
        foreach (Node old in Scenes.FindAll("Analytics")) old.Destroy();
        Step();
        return new CustomAnalytics(new CustomAnalyticsSettings
        {
            Context = new Node("Analytics"),
            Store = "",
            Endpoint = Server.Address,
            AppId = _keys.CustomAnalyticsAppId,
            ApiKey = _keys.CustomAnalyticsApiKey,
            AppVersion = version,
            IsEnabled = () => _isEnabled,
            LogFormatCallback = static (_, _, _) => { },
            LogExceptionCallback = _reports.Add,
            WhiteListAllEvents = true,
        }, static _ => { });
    }
}
