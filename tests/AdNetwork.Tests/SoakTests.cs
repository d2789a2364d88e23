namespace Tillory.Tests;

public sealed class SoakTests : AdNetworkTest
{
    /// <summary>Five seconds of them leave a busy machine a quarter of a second to answer.</summary>
    private const float FrameTime = .02f;

    private const int MostFiles = 10 + 4 + 2 + 4;

    private static readonly int Shows = 40 * Soak.Times;

    private readonly List<string> _broken = [];

    [Fact]
    public void Whatever_the_server_does_each_wish_is_answered_once_and_soon()
    {
        var chance = new Random(7);
        IAdNetwork network = Open(Settings with { WebRequestTimeOut = 5, LongestWait = 10, BackgroundWebRequestTimeOut = 30 });
        int completed = 0;
        double longest = 0;
        for (int i = 0; i < Shows; i++)
        {
            string trouble = Spoil(chance);
            List<CloseReason> answers = [];
            double begin = Time.UnscaledNow;
            AdFinishCallback note = (reason, _) =>
            {
                answers.Add(reason);
                if (trouble == "throws") throw new InvalidOperationException("The caller stumbles.");
            };
            if (chance.Next(2) == 0) network.ShowRewardedAd("Gift", note);
            else network.ShowInterstitialAd("AfterLevel", note);
            List<CloseReason> second = [];
            // A failure can be so quick that nothing is open any more.
            CloseReason[] refusals = answers.Count == 0 ? [CloseReason.NotAvailable] : [];
            if (answers.Count == 0) network.ShowRewardedAd("Gift", (reason, _) => second.Add(reason));
            StepUntil(() => answers.Count > 0 || Windows.IsShowing, FrameTime);
            if (Windows.IsShowing) Windows.Close(chance.Next(4) == 0 ? CloseReason.Error_VideoError : CloseReason.Completed);
            StepUntil(() => answers.Count > 0, FrameTime);
            longest = Math.Max(longest, Time.UnscaledNow - begin);
            Step(.1f, chance.Next(60));
            Assert.True(answers.Count == 1 && second.SequenceEqual(refusals), $"Show {i}, {trouble}: {string.Join(' ', answers)}");
            Assert.False(Windows.IsShowing);
            completed += answers[0] == CloseReason.Completed ? 1 : 0;
            Mend();
        }
        Assert.InRange(longest, 0, 15);
        Assert.True(completed > Shows / 8, $"Only {completed} of {Shows} ads were seen.");
        // What is on its way arrives, and the last show after it clears up.
        Step(.1f, 400);
        Show(network, isRewarded: false, onShown: () => Windows.Close(CloseReason.Completed));
        StepUntil(() => !Directory.Exists(CacheFolder) || Directory.GetFiles(CacheFolder).Length <= MostFiles);
    }

    private string Spoil(Random chance)
    {
        string trouble = chance.GetItems(["silence", "half", "login page", "no picture", "own file", "full disk", "throws", "", "", ""], 1)[0];
        if (trouble == "silence") Break("ads-api-native", new Fault.Stall(chance.Next(20)));
        else if (trouble == "half") Break("ads-api-native", new Fault.Cut(chance.Next(200)));
        else if (trouble == "login page") Break("ads-api-native", new Fault.Instead("<html>Please log in"u8.ToArray()));
        else if (trouble == "no picture") File.WriteAllText(Served["icon.png"], "no picture");
        else if (trouble == "own file") Ads.AnswerFor = static _ => """
            {"type":"native","images":[{"url":"/etc/hostname"}],"icons":[{"url":"file:///etc/hostname"}],"beacons":[{"type":"impression","url":"file:///etc/hostname"}]}
            """;
        else if (trouble == "full disk") BlockFolder();
        return trouble;
    }

    private void Break(string path, Fault fault)
    {
        Server.Break(path, fault);
        _broken.Add(path);
    }

    private void BlockFolder()
    {
        if (Directory.Exists(CacheFolder)) Directory.Delete(CacheFolder, recursive: true);
        File.WriteAllText(CacheFolder, "in the way");
    }

    private void Mend()
    {
        _broken.ForEach(Server.Mend);
        _broken.Clear();
        Ads.AnswerFor = static _ => null;
        File.WriteAllBytes(Served["icon.png"], Picture());
        if (File.Exists(CacheFolder)) File.Delete(CacheFolder);
    }
}
