namespace Tillory.Tests.Bundles;

/// <summary>The makers publish bundles again and again; networks come and go.</summary>
public sealed class VersionTests : LoaderTest
{
    [Fact]
    public void What_came_with_the_game_is_not_downloaded_and_opens_without_a_network()
    {
        Client.Add("fonts", []).Add("ui", ["fonts"]).Add("farm", ["ui"], "farm 1").Publish();
        DependentAssetBundleLoader<string> offline = Start("gone");
        Assert.True(offline.IsBundleDownloaded("farm"));
        Assert.Equal("farm 1", Open(offline, "farm"));
        Assert.True(Holder.Contains("ui") && Holder.Contains("fonts"));
        Assert.Empty(Asked);

        DependentAssetBundleLoader<string> online = Start("cdn");
        Wait(online.WaitBundlesInfo());
        Assert.Equal("farm 1", Open(online, "farm"));
        Wait(online.DownloadTag("play"));
        Assert.Equal(["cdn/HD/bundles.xml", "cdn/HD/HD", "cdn/HD/menu"], Asked);

        // What the server has changed since is newer, and stays so when there is news that has not come yet.
        Remote.Add("farm", ["ui"], "farm 2").Publish();
        online = Start("cdn");
        Wait(online.WaitBundlesInfo());
        Assert.Equal("farm 1", Open(online, "farm"));
        Wait(online.BringNewest(["farm"], static _ => false));
        Remote.Add("farm", ["ui"], "farm 3").Publish();
        Wait(online.BringNewest(["menu"], static _ => false));
        Assert.True(online.UseNewest());
        Assert.Equal("farm 2", Open(online, "farm"));
    }

    [Theory]
    [InlineData("farm 2")]
    [InlineData("")]
    [InlineData("farm 2, which has grown")]
    public void What_is_published_while_the_game_is_open_comes_with_all_that_it_needs(string text)
    {
        DependentAssetBundleLoader<string> loader = Start("cdn");
        Wait(loader.WaitBundlesInfo());
        Remote.Add("barn", []).Add("farm", ["ui", "barn"], text).Publish();
        Assert.Equal(text, Open(loader, "farm"));
        Assert.True(Holder.Contains("barn"));

        Remote.Add("well", []).Add("garden", ["well"], "garden").Publish();
        Assert.Equal("garden", Open(loader, "garden"));
        Assert.True(Holder.Contains("well"));
        Assert.Equal(3, Asked.Count(static path => path == "cdn/HD/bundles.xml"));
    }

    [Fact]
    public void What_is_built_anew_beside_an_open_game_comes_with_all_that_it_needs()
    {
        DependentAssetBundleLoader<string> loader = Start();
        Open(loader, "start");
        Client.Add("well", []).Add("garden", ["well"], "garden").Publish();
        Assert.Equal("garden", Open(loader, "garden"));
        Assert.True(Holder.Contains("well"));
    }

    [Theory]
    [InlineData("the server is gone")]
    [InlineData("the server is silent")]
    [InlineData("the new bundles are gone")]
    [InlineData("the disk is full")]
    public void What_is_here_opens_at_once_whatever_keeps_its_successor_away(string fault)
    {
        Wait(Start("cdn").DownloadTag("play"));
        Remote.Add("barn", []).Add("farm", ["ui", "barn"], "farm 2").Publish();
        Wait(Start("cdn").WaitBundlesInfo());

        if (fault == "the disk is full") FreeSpace = 0;
        if (fault == "the server is silent") Server.Break("cdn/HD/bundles.xml", new Fault.Stall());
        foreach (string bundle in new[] { "farm", "barn" }) Server.Break($"cdn/HD/{bundle}", new Fault.Status(404));
        DependentAssetBundleLoader<string> loader = Start(fault == "the server is gone" ? "gone" : "cdn");
        Assert.True(loader.IsTagDownloaded("play"));
        Wait(new BatchBundlesLoader<string>(loader, new DiskSpaceResolver(() => FreeSpace, 1000)).Download(new HashSet<string> { "farm" }));
        Assert.Equal("farm 1", Open(loader, "farm"));

        FreeSpace = 1 << 30;
        foreach (string path in new[] { "bundles.xml", "farm", "barn" }) Server.Mend($"cdn/HD/{path}");
        loader = Start("cdn");
        Wait(loader.BringNewest(["farm"], static _ => false));
        Assert.True(loader.UseNewest());
        Assert.Equal("farm 2", Open(loader, "farm"));
        StepUntil(static () => Directory.GetFiles(Path.Combine(AppPaths.Data, "bundles", "farm")).Length == 1);
    }

    /// <summary>A slow network holds nobody up: not with news of what is here, and not with farms that the player has not come to.</summary>
    [Fact]
    public void News_come_one_after_the_other_while_the_game_goes_on_with_what_is_here()
    {
        Open(Start("cdn"), "farm");
        Remote.Add("barn", [], "barn").Add("ui", ["fonts"], "ui 2").Add("farm", ["barn", "ui"], "farm 2").Publish();
        DependentAssetBundleLoader<string> loader = Start("cdn");
        Wait(loader.WaitBundlesInfo());
        Assert.Equal("farm 1", Open(loader, "farm"));
        int before = Asked.Count();
        Wait(loader.BringNewest(["menu", "farm", "barn", "ui", "fonts"], static name => name != "barn"));
        Assert.Equal(["cdn/HD/barn", "cdn/HD/ui", "cdn/HD/farm"], Asked.Skip(before));

        // An open game takes them over when it says so, and all at once, whatever is still in use.
        Holder.UnloadBundles();
        IBundleWrapper old = Wait(loader.DownloadBundle("farm"));
        Assert.Equal("farm 1", Open(loader, "farm"));
        Assert.True(loader.UseNewest());
        Assert.Equal("farm 2", Open(loader, "farm"));
        Assert.True(Holder.Contains("barn"));
        Assert.False(loader.UseNewest());
        GC.KeepAlive(old);
        Assert.Equal("farm 2", Open(Start("gone"), "farm"));

        // Half of what was published does not fit the rest, and counts at no start either.
        Remote.Add("ui", ["fonts"], "ui 3").Add("farm", ["barn", "ui"], "farm 3").Publish();
        Server.Break("cdn/HD/farm", new Fault.Status(404));
        Fail(Start("cdn").BringNewest(["ui", "farm"], static _ => false));
        Assert.Equal("ui 2", Open(Start("gone"), "ui"));

        Server.Break("cdn/HD/menu", new Fault.Status(404));
        Assert.IsType<BundleRequestException>(Fail(Start("cdn").BringNewest(["menu"], static _ => false)));
    }

    /// <summary>Or new kitchens would open beside the configs that came with the program.</summary>
    [Fact]
    public void Half_of_the_first_news_that_a_program_gets_counts_at_no_start()
    {
        Client.Add("fonts", []).Add("ui", ["fonts"], "ui 1").Add("farm", ["ui"], "farm 1").Publish();
        Remote.Add("ui", ["fonts"], "ui 2").Add("farm", ["ui"], "farm 2").Publish();
        Server.Break("cdn/HD/farm", new Fault.Status(404));
        Assert.IsType<BundleRequestException>(Fail(Start("cdn").BringNewest(["ui", "farm"], static _ => false)));
        Assert.Equal("ui 1", Open(Start("gone"), "ui"));
    }

    /// <summary>The configs that wait for the first ones do not fit the others.</summary>
    [Fact]
    public void What_the_makers_publish_during_a_download_counts_with_the_next_one()
    {
        Open(Start("cdn"), "farm");
        Remote.Add("ui", ["fonts"], "ui 2").Add("farm", ["ui"], "farm 2").Publish();
        DependentAssetBundleLoader<string> loader = Start("cdn");
        int before = Asked.Count();
        Promise download = loader.BringNewest(["ui", "farm"], static _ => false);
        StepUntil(() => Asked.Skip(before).Contains("cdn/HD/ui"));
        Remote.Add("farm", ["ui"], "farm 1, as it was").Publish();
        Assert.IsType<IOException>(Fail(download));
        Assert.False(loader.UseNewest());
        Wait(loader.BringNewest(["ui", "farm"], static _ => false));
        Assert.True(loader.UseNewest());
        Assert.Equal("farm 1, as it was", Open(loader, "farm"));
    }

    [Fact]
    public void What_is_still_on_its_way_survives_when_the_game_takes_over_what_came_before()
    {
        Client.Add("fonts", []).Add("ui", ["fonts"], "ui 1").Add("farm", ["ui"], "farm 1").Publish();
        Remote.Add("farm", ["ui"], "farm 2").Publish();
        DependentAssetBundleLoader<string> loader = Start("cdn");
        Wait(loader.BringNewest(["farm"], static _ => false));
        Remote.Add("barn", []).Add("farm", ["ui", "barn"], "farm 3").Publish();
        Wait(loader.WaitNewestBundlesInfo());
        Assert.True(loader.UseNewest());
        Wait(loader.BringNewest(["farm", "barn"], static _ => false));
        Assert.Equal("farm 3", Open(Start("gone"), "farm"));
    }

    [Fact]
    public void A_server_without_a_list_has_no_news_of_bundles()
    {
        Server.Break("cdn/HD/bundles.xml", new Fault.Status(404));
        Wait(Start("cdn").BringNewest(["start"], static _ => false));
        Assert.IsType<BundleNotFoundException>(Fail(Start("cdn").BringNewest(["start", "barn"], static _ => false)));

        Server.Break("cdn/HD/bundles.xml", new Fault.Status(500));
        Assert.IsType<IOException>(Fail(Start("cdn").BringNewest(["start"], static _ => false)));
    }

    [Fact]
    public void What_the_makers_have_taken_back_still_opens_where_it_is()
    {
        Remote.Add("barn", [], "barn").Publish();
        Open(Start("cdn"), "barn");
        new SampleContent(Served["cdn"]).Add("fonts", []).Publish();
        DependentAssetBundleLoader<string> loader = Start("cdn");
        Wait(loader.WaitBundlesInfo());
        Assert.Equal("barn", Open(loader, "barn"));
    }

    [Fact]
    public void What_is_here_opens_after_a_new_manifest_could_not_be_saved()
    {
        Wait(Start("cdn").BringNewest(["fonts", "ui", "farm"], static _ => false));
        Remote.Add("barn", []).Add("farm", ["ui", "barn"], "farm 2").Publish();
        Directory.CreateDirectory(SavedManifest + ".tmp");
        Assert.IsType<BundlesInfoSaveException>(Fail(Start("cdn").BringNewest(["barn", "farm"], static _ => false)));
        Directory.Delete(SavedManifest + ".tmp");
        Assert.Equal("farm 1", Open(Start("gone"), "farm"));
    }

    [Fact]
    public void A_new_client_brings_newer_bundles_than_the_last_one_has_downloaded()
    {
        Open(Start("cdn"), "farm");
        CacheCleanUtility.LastInstalledVersion = "0.34.0.1";
        File.Delete(SavedManifest);
        Client.Add("farm", [], "farm 3").Publish();
        Remote.Add("farm", [], "farm 4").Publish();
        Server.Break("cdn/HD/farm", new Fault.Status(404));
        DependentAssetBundleLoader<string> loader = Start("cdn");
        Assert.Equal("farm 3", Open(loader, "farm"));
        Wait(loader.WaitBundlesInfo());
        Holder.UnloadBundles();
        Assert.Equal("farm 3", Open(loader, "farm"));
        Assert.Null(BundleCache.FindNewest("farm"));
    }

    private static string Open(DependentAssetBundleLoader<string> loader, string bundle) =>
        Wait(loader.DownloadBundle(bundle)).LoadAsset<TextAsset>("text")!.Text;
}
