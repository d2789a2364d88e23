/*
 * Checks when CdnResourcesIntervalDownloader asks the server again, what it does with a repeated
 * address and what becomes of dropped requests. The log callback fills _log with lines of type and
 * message, and the parse callback fills _parsed with the bodies it was given. Answers come from a
 * real local server while Step moves game time, so the tests first wait for a log line or a file
 * and only then count steps.
 */
using System.Text;

namespace Tillory.Tests.CdnResources;

public sealed class IntervalDownloaderTests : ServerTest
{
    private static readonly DownloadIntervalSet Intervals = DownloadIntervalSet.Default;

    private readonly List<string> _log = [];
    private readonly List<string> _parsed = [];

    private string Url => Server.Address + "/file";

    /// <summary>
    /// The seconds are the expected wait: 300 after a success, 60 after a failed parse or an HTTP
    /// error, 10 without internet. For 404 and 500 the parsed status has no effect, since the
    /// parser is not called.
    /// </summary>
    [Theory]
    [InlineData(200, DownloadProcessingStatus.Success, 300, null)]
    [InlineData(200, DownloadProcessingStatus.Fail, 60, null)]
    [InlineData(200, DownloadProcessingStatus.NoInternet, 10, null)]
    [InlineData(404, DownloadProcessingStatus.Success, 60, "Warning Quarnel.CdnResourcesIntervalDownloader.TryParseHeader: resource not found at ")]
    [InlineData(500, DownloadProcessingStatus.Success, 60, "Error Quarnel.CdnResourcesIntervalDownloader.TryParseHeader: failed to download resource from ")]
    public void The_next_attempt_comes_when_the_last_one_says(int status, DownloadProcessingStatus parsed, int seconds, string? complaint)
    {
        Serve("file", "hello");
        if (status != 200) Server.Break("file", new Fault.Status(status));
        CdnResourcesIntervalDownloader downloader = Create();
        downloader.AddRepeatingDownloadRequest(Url, Intervals, result => Parse(result, parsed));
        WaitForAnswer(1);
        Assert.Equal(status == 200 ? ["hello"] : [], _parsed);
        // Picks the first line that is not plain "Log" and cuts it before the quoted address;
        // without such a line both sides are null.
        Assert.Equal(complaint, _log.Find(line => !line.StartsWith("Log"))?.Split('\'')[0]);

        // For 10 seconds this makes 19 half steps, or 9.5 seconds, which is still too early; the
        // two steps after it reach 10.5.
        Step(0.5f, seconds * 2 - 1);
        Assert.Single(Server.Answers);
        Step(0.5f, 2);
        WaitForAnswer(2);
        downloader.Deinit();
        // More than a whole interval passes after Deinit, and the count of answers must stay at 2.
        Step(0.5f, seconds * 2 + 2);
        Assert.Equal(2, Server.Answers.Count);
    }

    [Fact]
    public void An_address_that_is_added_again_keeps_its_file_and_one_that_is_not_wanted_waits()
    {
        Serve("file", "hello");
        bool isWanted = false;
        CdnResourcesIntervalDownloader downloader = Create();
        downloader.AddRepeatingDownloadRequest(Url, Intervals, _ => throw new InvalidOperationException("old"), Served["result"], () => false);
        // The second call replaces the callback that would throw and the condition that is never
        // true, but its null path leaves the earlier target file in place.
        downloader.AddRepeatingDownloadRequest(Url, Intervals, result => Parse(result, DownloadProcessingStatus.Success), null, () => isWanted);
        Step(0.5f, 20);
        Assert.Empty(Server.Answers);
        isWanted = true;
        WaitForAnswer(1);
        Assert.Equal("hello", File.ReadAllText(Served["result"]));
        // The body went into the file, so the parser sees no bytes and records an empty text.
        Assert.Equal([""], _parsed);
    }

    [Fact]
    public void Nobody_hears_of_a_download_that_was_dropped()
    {
        Serve("file", "hello");
        using var isDropped = new ManualResetEventSlim();
        // Placed first, so that it holds the request back before another service can answer it.
        Server.Services.Insert(0, new Gate(isDropped));
        CdnResourcesIntervalDownloader downloader = Create();
        downloader.AddRepeatingDownloadRequest(Url, Intervals, result => Parse(result, DownloadProcessingStatus.Success));
        // The first log line comes while the gate is shut, so the drop hits a request that is
        // still on its way.
        StepUntil(() => _log.Count == 1);
        downloader.DropAllCurrentDownloads();
        isDropped.Set();
        WaitForAnswer(1);
        Assert.Empty(_parsed);
        Assert.Equal("Log Quarnel.CdnResourcesIntervalDownloader.TryDownloadResource: Resource parsing dropped. Reason: request cancelled", _log[^1]);
    }

    [Fact]
    public void What_is_wanted_again_while_its_dropped_request_is_on_the_way_comes_at_once()
    {
        Serve("file", "hello");
        Server.Break("file", new Fault.Stall(AfterBytes: 3));
        CdnResourcesIntervalDownloader downloader = Create();
        downloader.AddRepeatingDownloadRequest(Url, Intervals, result => Parse(result, DownloadProcessingStatus.Success), Served["result"]);
        // Three of the five bytes have arrived and the rest stalls; the partial file proves that
        // the request is under way when it is dropped.
        StepUntil(() => File.Exists(Served["result.part"]));
        downloader.DropAllCurrentDownloads();
        Server.Mend("file");
        downloader.AddRepeatingDownloadRequest(Url, Intervals, result => Parse(result, DownloadProcessingStatus.Success), Served["result"]);
        // An error line ends the wait too, so a clash over the partial file shows up in the
        // assertion below.
        StepUntil(() => _parsed.Count > 0 || _log.Exists(line => line.StartsWith("Error")));
        Assert.Equal("hello", File.ReadAllText(Served["result"]));
    }

    private CdnResourcesIntervalDownloader Create() => new((type, message) => _log.Add($"{type} {message}"));

    private Task<DownloadProcessingStatus> Parse(DownloadResult result, DownloadProcessingStatus status)
    {
        _parsed.Add(Encoding.UTF8.GetString(result.Request.Bytes));
        return Task.FromResult(status);
    }

    /// <summary>
    /// Counts finished requests from the log, so dropped ones and those answered with an error are
    /// included.
    /// </summary>
    private void WaitForAnswer(int count) => StepUntil(() => _log.Count(line => line.Contains("request finished")) == count);

    /// <summary>Lets nobody have an answer before it is open.</summary>
    private sealed class Gate(ManualResetEventSlim open) : IService
    {
        public Reply? Answer(Request request)
        {
            open.Wait();
            return null;
        }
    }
}
