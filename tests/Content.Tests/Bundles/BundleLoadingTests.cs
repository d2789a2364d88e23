using System.Runtime.CompilerServices;

namespace Tillory.Tests.Bundles;

public sealed class BundleLoadingTests : LoaderTest
{
    private readonly List<string> _events = [];

    [Fact]
    public void A_bundle_comes_with_all_that_it_needs_and_keeps_that_alive()
    {
        LoadAndForgetFarm();
        Collect();
        Holder.UnloadUnusedBundles();
        Assert.Empty(Assets.LoadedBundles);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void All_who_ask_for_a_bundle_share_one_download_that_is_announced_as_soon_as_somebody_waits()
    {
        ListenToBundles();
        AssetBundleLoader<string> loader = StartSimple(true, "cdn");
        Promise<IBundleWrapper> first = loader.DownloadBundle("farm", new DownloadingBundleOpts(BackgroundOpt: true));
        Assert.Equal((1, 0), (loader.GetDownloadingBundleCount(onlyForeground: false), loader.GetDownloadingBundleCount(onlyForeground: true)));
        Promise<IBundleWrapper> second = loader.DownloadBundle("farm");
        Assert.True(loader.IsDownloadingAnyBundles(onlyForeground: true) && loader.IsBundleCurrentDownloading("farm"));

        Assert.Same(Wait(first), Wait(second));
        Assert.Same(first.Value, loader.DownloadBundle("farm").Value);
        loader.DownloadBundle("farm", new DownloadingBundleOpts(BackgroundOpt: true));
        Assert.Single(Asked, "cdn/HD/farm");
        Assert.Equal(["farm 0", "farm 1", "farm finished", "farm 1", "farm finished"], _events.Where(text => !text.Contains('.')));
    }

    [Fact]
    public void Only_what_the_manifest_promises_gets_into_the_cache()
    {
        byte[] damaged = File.ReadAllBytes(Remote.PathOf("menu"));
        damaged[^1]++;
        byte[] longer = [.. File.ReadAllBytes(Remote.PathOf("menu")), .. new byte[1 << 20]];
        foreach (byte[] body in new[] { damaged, longer, File.ReadAllBytes(Remote.PathOf("farm")), "<html>Log in to the hotel</html>"u8.ToArray() })
        {
            Server.Break("cdn/HD/menu", new Fault.Instead(body));
            DependentAssetBundleLoader<string> loader = Start("cdn");
            Assert.IsType<BundleIncorrectException>(Fail(loader.DownloadBundle("menu")));
            Assert.False(loader.IsBundleDownloaded("menu"));

            Server.Mend("cdn/HD/menu");
            Wait(loader.DownloadBundle("menu"));
            BundleCache.Clear("menu");
        }
    }

    [Fact]
    public void What_came_damaged_is_asked_for_once_more()
    {
        Server.Break("cdn/HD/menu", new Fault.Instead("?"u8.ToArray()));
        Server.Answered += answer =>
        {
            if (answer.Path == "cdn/HD/menu") Server.Mend(answer.Path);
        };
        Wait(Start("cdn").DownloadBundle("menu"));
    }

    [Fact]
    public void Every_address_is_tried_in_turn_and_the_whole_list_again()
    {
        AssetBundleLoader<string> loader = StartSimple(true, "none", "cdn");
        Wait(loader.WaitBundlesInfo());
        Server.Break("cdn/HD/farm", new Fault.Cut(10));
        int before = Asked.Count();

        string message = Fail(loader.DownloadBundle("farm")).Message;
        Assert.Equal(Enumerable.Repeat(new[] { "none/HD/farm", "cdn/HD/farm" }, 4).SelectMany(pass => pass), Asked.Skip(before));
        Assert.StartsWith($"All requests to 'HD/farm' (last base url: '{Server.Address}/cdn') for bundle 'farm' failed (isDone: True, isNetworkError: True, isHttpError: False, responseCode: 0, error: '", message);
        Server.Mend("cdn/HD/farm");
        Wait(loader.DownloadBundle("farm"));
    }

    [Fact]
    public void A_long_page_about_an_error_is_not_taken_for_another_bundle()
    {
        AssetBundleLoader<string> loader = StartSimple(true, "cdn");
        Wait(loader.WaitBundlesInfo());
        Server.Services.Insert(0, new Overloaded());
        Assert.Contains("responseCode: 503", Assert.IsType<BundleRequestException>(Fail(loader.DownloadBundle("farm"))).Message);
        Assert.Equal(4, Asked.Count(static path => path == "cdn/HD/farm"));
    }

    [Fact]
    public void A_stalled_download_gives_way_to_the_next_address_and_ends_when_there_is_none()
    {
        AssetBundleLoader<string> loader = StartSimple(true, "slow", "cdn");
        new SampleContent(Served["slow"]).Add("farm", []);
        Wait(loader.WaitBundlesInfo());
        Server.Break("slow/HD/farm", new Fault.Stall());
        Promise<IBundleWrapper> farm = loader.DownloadBundle("farm");
        Stall("slow/HD/farm");
        Wait(farm);

        Server.Break("cdn/HD/menu", new Fault.Stall());
        Promise<IBundleWrapper> menu = loader.DownloadBundle("menu");
        Stall("cdn/HD/menu");
        Assert.IsType<BundleRequestException>(Fail(menu));
        Assert.Single(Asked, "cdn/HD/menu");
    }

    [Fact]
    public void What_was_downloaded_once_opens_without_the_network_and_on_a_full_disk()
    {
        Wait(Start("cdn").DownloadBundle("farm"));
        FreeSpace = 0;

        DependentAssetBundleLoader<string> offline = Start("gone");
        Assert.Equal("farm 1", Wait(offline.DownloadBundle("farm")).LoadAsset<TextAsset>("text")!.Text);
        Assert.True(offline.IsBundleDownloaded("farm"));
        Assert.IsType<CheckDiskSpaceException>(Fail(offline.DownloadBundle("menu")));
        FreeSpace = 1 << 30;
        Assert.IsType<BundleRequestException>(Fail(offline.DownloadBundle("menu")));

        // A file that was damaged since is downloaded again.
        foreach (string file in Directory.GetFiles(Path.Combine(AppPaths.Data, "bundles", "farm"))) File.WriteAllText(file, "");
        Assert.NotNull(Fail(Start("gone").DownloadBundle("farm")));
        Wait(Start("cdn").DownloadBundle("farm"));
    }

    [Fact]
    public void What_was_downloaded_once_does_not_wait_for_a_server_that_never_answers()
    {
        Wait(Start("cdn").DownloadTag("play"));
        Server.Break("cdn/HD/bundles.xml", new Fault.Stall());

        DependentAssetBundleLoader<string> loader = Start("cdn");
        Wait(loader.DownloadTags(["play"]));
        Wait(loader.DownloadBundle("farm"));
        Assert.True(loader.WaitBundlesInfo().IsPending);
    }

    [Fact]
    public void What_came_with_the_game_needs_no_server()
    {
        Assert.Equal("start", Wait(Start("gone").DownloadBundle("start")).LoadAsset<TextAsset>("text")!.Text);
        Assert.Equal([true, true], new[] { "start", "logo" }.Select(Holder.Contains));

        DependentAssetBundleLoader<string> withoutServer = Start();
        Assert.Equal(PromiseState.Resolved, withoutServer.WaitBundlesInfo().State);
        Wait(withoutServer.DownloadBundle("start"));
        Assert.True(withoutServer.IsBundleDownloaded("farm"));
        Assert.Empty(Asked);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void A_table_that_could_not_be_had_is_asked_for_again()
    {
        Server.Break("cdn/HD/HD", new Fault.Status(500));
        DependentAssetBundleLoader<string> loader = Start("cdn");
        Assert.IsType<BundleSizeNotFoundException>(Fail(loader.DownloadBundle("farm")));
        Assert.Contains(Log.Exceptions, static error => error is BundleRequestException);
        Server.Mend("cdn/HD/HD");
        Wait(loader.DownloadBundle("farm"));
    }

    private void ListenToBundles()
    {
        EventManager.Subscribe<Loading_BundleProgressChange>(this, change => _events.Add($"{change.BundleName} {change.Progress}"));
        EventManager.Subscribe<Loading_BundleFinish>(this, finish => _events.Add($"{finish.BundleName} finished{finish.Error}"));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void LoadAndForgetFarm()
    {
        IBundleWrapper farm = Wait(Start("cdn").DownloadBundle("farm"));
        Assert.Equal(["cdn/HD/bundles.xml", "cdn/HD/HD", "cdn/HD/ui", "cdn/HD/farm"], Asked.Where(path => path != "cdn/HD/fonts"));
        Assert.Equal("farm 1", farm.LoadAsset<TextAsset>("text")!.Text);
        Collect();
        Holder.UnloadUnusedBundles();
        Assert.Equal(["farm", "fonts", "ui"], Assets.LoadedBundles.Select(bundle => bundle.Name).Order());
        GC.KeepAlive(farm);
    }

    private static void Collect()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
    }

    private sealed class Overloaded : IService
    {
        public Reply Answer(Request request) => Reply.Of(new string('.', 5000), 503);
    }
}
