/*
 * Turns the test's events into JSON posts to the test server and decides when a lack of answers
 * ends the test. StartSession has to succeed before anything else is told; SendLog and SendOrStop
 * then carry the reports, and FinishSession waits for those still on their way before it says
 * farewell. All of them go through SendLogAsync, which retries, waits for a verdict from Judge and
 * answers with a bool. The parts share _onTheirWay, the count of open requests, and
 * _isReceiverSilent, which is set once a report has failed for good.
 */
using System.Globalization;
using System.Text.Json;

namespace Tillory.Autotest;

// What the server is told, and how it gets there.
public sealed partial class AutotestManager
{
    private const string SessionPath = "/session/", StartSessionPath = "start/", FinishSessionPath = "finish/", LevelCompletePath = "level_complete/";
    private const string LogPerformancePath = "log_performance/", LogScreenshotPath = "log_screenshot/", LogRecordPath = "log_record/";
    private const int MostRetries = 4, LongestFarewell = 30_000;

    /// <summary>A server that takes the request and says nothing is as good as none.</summary>
    private static readonly TimeSpan LongestAnswer = TimeSpan.FromSeconds(15);

    /// <summary>
    /// Goes with every request as session_guid, so one manager is one session at the server.
    /// </summary>
    private readonly string _sessionId = Guid.NewGuid().ToString();
    /// <summary>
    /// Run says farewell only when _isStarted is true. _isReceiverSilent is never set back: it
    /// makes Send skip its remaining records and lets FinishSession go on without waiting.
    /// </summary>
    private bool _isStarted, _isReceiverSilent;

    /// <summary>Reports that the server has not answered yet.</summary>
    private int _onTheirWay;

    /// <summary>Only the levels of farms have a number of their own.</summary>
    public void LogLevelComplete(LevelId levelId, LevelResult result) => SendLog(LevelCompletePath,
        ("level", Write(levelId.IsRegular ? levelId.GlobalIndex : -1)), ("level_id", levelId.ToString()), ("metadata", result.ToJson()));

    public void LogPerformance(int levelIndex)
    {
        long managed = GC.GetTotalMemory(forceFullCollection: false), reserved = Environment.WorkingSet, allocated = GC.GetGCMemoryInfo().TotalCommittedBytes;
        SendLog(LogPerformancePath, ("level", Write(levelIndex)), ("cpu", "0"), ("mem", Write(managed + reserved + allocated)), ("temp", "0"),
            ("mem_mono", Write(managed)), ("mem_reserved", Write(reserved)), ("mem_allocated", Write(allocated)));
    }

    /// <summary>
    /// The invariant culture keeps digits and minus sign the same on every machine, for instance
    /// "-1" for a level without a number.
    /// </summary>
    private static string Write(long number) => number.ToString(CultureInfo.InvariantCulture);

    private async Task<bool> StartSession() => _isStarted = await SendLogAsync(StartSessionPath, null,
        ("device_model", Hardware.Model), ("app_version", FarmContext.Version.ClientVerString));

    /// <summary>Everything that was told has arrived by then, unless nobody listens any more.</summary>
    private async Task FinishSession()
    {
        long end = Environment.TickCount64 + LongestFarewell;
        // Three ways out: nothing is on its way and the log is empty, or the receiver is silent,
        // or 30,000 milliseconds are over. Looking at the counter alone would miss records not yet
        // taken from the log.
        await Frames.Until(() => _onTheirWay == 0 && _log.IsEmpty || _isReceiverSilent || Environment.TickCount64 > end);
        SendLogAsync(FinishSessionPath, null).Forget(this);
    }

    /// <summary>Beside the game. A test that nobody hears of ends.</summary>
    private void SendLog(string path, params (string, string)[] arguments) => SendOrStop(path, arguments).Forget(this);

    private async Task SendOrStop(string path, params (string, string)[] arguments)
    {
        // Counted before the first await, so that FinishSession cannot overlook a request that has
        // only just begun.
        _onTheirWay++;
        bool isDelivered = await SendLogAsync(path, null, arguments);
        _onTheirWay--;
        if (isDelivered) return;
        _isReceiverSilent = true;
        StopAutotest();
    }

    /// <summary>Answers whether the server has got it. What goes wrong stands on the console: in the log it would be the next thing to tell.</summary>
    private async Task<bool> SendLogAsync(string path, Action<JsonElement>? onAnswer, params (string Key, string Value)[] arguments)
    {
        string url = Configs.Current.TestBackendAddress + SessionPath + path;
        (string Key, string Value)[] all = [("session_guid", _sessionId), .. arguments];
        string body = AutotestUtils.ToFlatJson(all);
        // Null means no verdict yet. The wait below ends on true, on false, or when the test is
        // released, and a null left over by a release is answered as false.
        bool? isDelivered = null;
        var tries = new RetryRunner<WebResponse>(Context.EngineContext);
        tries.Handle(
            run => Context.RequestManager.Post(url, run.OnIterationFinished, settings => (settings with { Timeout = LongestAnswer }).SetJsonBody(body)),
            static response => string.IsNullOrEmpty(response.Error) && response.StatusCode == 200,
            response => isDelivered = Judge(response, url, all, onAnswer), retryCount: MostRetries);
        await Frames.Until(() => isDelivered != null || _end.IsCancellationRequested);
        tries.Reset();
        return isDelivered == true;
    }

    /// <summary>
    /// Only a response with an error counts as undelivered. A 404 without an error gets a warning
    /// and still answers true, so the test goes on, but onAnswer is not called.
    /// </summary>
    private static bool Judge(WebResponse response, string url, (string Key, string Value)[] arguments, Action<JsonElement>? onAnswer)
    {
        bool isDelivered = string.IsNullOrEmpty(response.Error);
        if (!isDelivered) EngineConsole.WriteError($"{Describe()}, error '{response.Error}'");
        else if (response.StatusCode != 200) EngineConsole.Write(ConsoleKind.Warning, "", Describe());
        else if (onAnswer != null) Read(response, onAnswer);
        return isDelivered;

        string Describe() => $"AutotestManager.SendLog: request to '{url}' "
            + $"with args '{string.Join(',', arguments.Select(static pair => $"{pair.Key}:{pair.Value}"))}' "
            + $"returned status code '{response.StatusCode}', data '{response.DataAsText}'";
    }

    private static void Read(WebResponse response, Action<JsonElement> onAnswer)
    {
        // An answer that is no JSON, or lacks what onAnswer looks for, goes to the console only.
        // The request still counts as delivered, and a picture's name then stays empty.
        try
        {
            using JsonDocument answer = JsonDocument.Parse(response.DataAsText);
            if (answer.RootElement.TryGetProperty("data", out JsonElement data)) onAnswer(data);
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or KeyNotFoundException)
        {
            EngineConsole.WriteException(exception);
        }
    }
}
