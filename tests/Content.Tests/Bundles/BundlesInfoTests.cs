namespace Tillory.Tests.Bundles;

public sealed class BundlesInfoTests : LoaderTest
{
    private double _clock = 1;

    [Fact]
    public void The_manifest_is_fetched_once_for_all_who_wait_and_again_when_it_is_old()
    {
        Time.RealClock = () => _clock;
        AssetBundleLoader<string> loader = StartSimple(true, "cdn");
        Promise wait = loader.WaitBundlesInfo();
        Assert.Same(wait, loader.WaitBundlesInfo());
        Wait(wait);
        _clock += 3599;
        Assert.False(loader.WaitBundlesInfo().IsPending);
        Assert.Equal(["cdn/HD/bundles.xml", "cdn/HD/HD"], Asked);
        _clock += 1;
        Wait(loader.WaitBundlesInfo());
        Assert.Equal(["cdn/HD/bundles.xml", "cdn/HD/HD", "cdn/HD/bundles.xml"], Asked);
        Assert.Equal(File.ReadAllText(Remote.PathOf("bundles.xml")), File.ReadAllText(SavedManifest));
    }

    public static TheoryData<string> Useless =>
    [
        "<html>Log in to the hotel</html>",
        "<html><br>",
        "<root/>",
        "<root version=\"0.35.0\"/>",
        "<root version=\"0.35.0.17\"><bundle size=\"1\" hash=\"1\"/></root>",
        "<root version=\"0.35.0.17\"><bundle name=\"../farm\" size=\"1\" hash=\"1\"/></root>",
    ];

    [Theory]
    [MemberData(nameof(Useless))]
    public void A_useless_manifest_never_takes_the_place_of_a_good_one(string text)
    {
        File.WriteAllText(SavedManifest, text);
        AssetBundleLoader<string> loader = StartSimple(true, "cdn");
        Assert.False(File.Exists(SavedManifest));
        Wait(loader.WaitBundlesInfo());
        string good = File.ReadAllText(SavedManifest);

        AssetBundleLoader<string> restarted = StartSimple(true, "cdn");
        Server.Break("cdn/HD/bundles.xml", new Fault.Instead(System.Text.Encoding.UTF8.GetBytes(text)));
        Wait(restarted.DownloadBundle("farm"));
        Assert.IsType<BundlesInfoXmlException>(Log.Exceptions.Last());
        Assert.Equal(good, File.ReadAllText(SavedManifest));

        File.Delete(SavedManifest);
        Wait(StartSimple(true, "cdn").WaitBundlesInfo());
        File.Delete(Client.PathOf("bundles.xml"));
        Assert.IsType<BundlesInfoXmlException>(Fail(StartSimple(true, "cdn").WaitBundlesInfo()));
    }

    [Fact]
    public void Without_an_answer_the_saved_manifest_serves_and_the_next_wait_asks_again()
    {
        File.Delete(Client.PathOf("bundles.xml"));
        AssetBundleLoader<string> loader = StartSimple(true, "cdn");
        Server.Break("cdn/HD/bundles.xml", new Fault.Status(500));
        Assert.Equal("Downloading bundles xml error (''): Mode: '', Url: '', IsSuccess: False, IsTimeOut: False, StatusCode: -1, Error: ''.",
            Assert.IsType<BundlesInfoXmlException>(Fail(loader.WaitBundlesInfo())).Message);
        Server.Mend("cdn/HD/bundles.xml");
        Wait(loader.WaitBundlesInfo());

        AssetBundleLoader<string> restarted = StartSimple(true, "gone");
        Wait(restarted.WaitBundlesInfo());
        Assert.True(restarted.WaitBundlesInfo().IsPending);
        Assert.Equal((ulong)new FileInfo(Remote.PathOf("farm")).Length, restarted.GetBundleSize("farm", onlyNonDownloaded: true));
    }

    [Fact]
    public void After_an_update_of_the_game_bundles_that_have_a_successor_here_are_deleted()
    {
        Wait(Start("cdn").DownloadTag("play"));
        Assert.Equal("0.35.0.17", CacheCleanUtility.LastInstalledVersion);
        CacheCleanUtility.LastInstalledVersion = "0.34.0.1";
        Client.Add("menu", [], "newer").Publish();
        Remote.Add("farm", ["ui"], "farm 2").Add("menu", [], "newer").Publish();
        Wait(StartSimple(true, "cdn").WaitBundlesInfo());
        Assert.Equal(["farm", "fonts", "ui"], CachedBundles());
    }

    private static IEnumerable<string> CachedBundles() =>
        Directory.GetFiles(Path.Combine(AppPaths.Data, "bundles"), "*", SearchOption.AllDirectories)
            .Select(file => Path.GetFileName(Path.GetDirectoryName(file)!))
            .Where(name => name != "HD")
            .Order();
}
