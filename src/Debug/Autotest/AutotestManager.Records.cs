namespace Tillory.Autotest;

// The game's log and its pictures, on their way to the server.
public sealed partial class AutotestManager
{
    public void LogScreenshot() => LogScreenshotAsync().Forget(this);

    /// <summary>
    /// One after the other, in the order of the log. What is more than a plain line gets a picture; what comes while that is on its way shares it.
    /// </summary>
    private async Task SendRecords()
    {
        for (; !_end.IsCancellationRequested; await Frames.Next())
        {
            if (_log.IsEmpty) continue;
            _onTheirWay++;
            await Send(_log.TakeAll());
            _onTheirWay--;
        }
    }

    private async Task Send(List<LogRecord> records)
    {
        string picture = "";
        if (records.Exists(static record => record.LogType != TraceType.Log))
        {
            picture = await LogScreenshotAsync();
            records.AddRange(_log.TakeAll());
        }
        foreach (LogRecord record in records)
            if (!_isReceiverSilent) await SendRecord(record, record.LogType == TraceType.Log ? "" : picture);
    }

    private Task SendRecord(LogRecord record, string picture) => SendOrStop(LogRecordPath,
        ("type", record.LogType.ToString().ToLowerInvariant()), ("message", record.Message), ("stacktrace", record.Stacktrace),
        ("metadata", AutotestUtils.ToFlatJson([("level_progress", Write(State.ProgressController.NextRegularLevelId.GlobalIndex))])),
        ("screenshot", picture));

    /// <summary>Answers the picture's name at the server. Empty when there is none.</summary>
    private async Task<string> LogScreenshotAsync()
    {
        if (!AutotestSettings.LogScreenshots || await Screen.Capture() is not { } picture || _end.IsCancellationRequested) return "";
        string url = await Frames.InBackground(() => AutotestScreenshot.ToDataUrl(picture)), name = "";
        _onTheirWay++;
        bool isDelivered = await SendLogAsync(LogScreenshotPath, data => name = data.GetProperty("id").ToString(), ("screenshot", url));
        _onTheirWay--;
        return isDelivered ? name : "";
    }
}
