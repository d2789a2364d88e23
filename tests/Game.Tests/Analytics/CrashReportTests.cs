/*
 * Checks that a crash report carries the device's id and the level being played at that moment.
 * The test hands a recording service to the game, logs an error before a level is played and an
 * exception after it, then steps a few frames and looks through the collected reports. Starting
 * the world anew must take the service away again.
 */
using QN.CrashlyticsSupport;
using Tillory.Tests.Economy;

namespace Tillory.Tests.Analytics;

public sealed class CrashReportTests : EconomyTest
{
    [Fact]
    public void A_crash_report_says_who_was_playing_what()
    {
        GameState state = Open();
        var service = new WrittenReports();
        FarmContext.ReportCrashesTo(service);
        state.Reload();
        QN.Utils.Logger.Log.TraceError(FarmLogTag.State, "Burnt bread");
        Play(state);
        QN.Utils.Logger.Log.TraceException(new InvalidOperationException("Burnt soup"));
        // The reports are looked for only after these frames. The number in their ending goes from
        // 0 to 1 because a level was played between the two log calls.
        Step(frames: 3);
        Assert.Contains(service.Reports, static report => report.Contains("Burnt bread") && report.EndsWith($" {SystemInfo.DeviceId} (America,0,Regular)"));
        Assert.Contains(service.Reports, static report => report.Contains("Burnt soup") && report.EndsWith($" {SystemInfo.DeviceId} (America,1,Regular)"));

        World.Start();
        Assert.Null(CustomCrashlyticsLogger.Current);
    }

    /// <summary>Each with the player and the level that were known by then.</summary>
    private sealed class WrittenReports : ICrashlytics
    {
        private string _user = "", _level = "";

        public List<string> Reports { get; } = [];

        public void CheckDependencies(bool verbose, Action<bool, string> onReady) => onReady(true, "Available");

        /// <summary>
        /// User and level are written into the text now, so a later change cannot alter a report
        /// already made.
        /// </summary>
        public void Log(string message) => Reports.Add($"{message} {_user} {_level}");

        public void LogException(Exception exception) => Reports.Add($"{exception.GetBaseException().Message} {_user} {_level}");

        public void SetUserId(string id) => _user = id;

        public void SetCustomKey(string key, string value)
        {
            if (key == "level_id") _level = value;
        }
    }
}
