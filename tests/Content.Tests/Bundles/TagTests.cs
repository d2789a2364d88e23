namespace Tillory.Tests.Bundles;

public sealed class TagTests : LoaderTest
{
    private readonly List<string> _events = [];

    [Fact]
    public void A_tag_is_downloaded_once_for_all_who_ask_and_tells_how_far_it_is()
    {
        Listen();
        AssetBundleLoader<string> loader = StartSimple(true, "cdn", "cdn");
        Server.Break("cdn/HD/menu", new Fault.Stall());
        Promise first = loader.DownloadTag("play");
        Assert.Same(first, loader.DownloadTag("play"));
        Assert.True(loader.IsTagCurrentDownloading("play") && !loader.IsTagDownloaded("play"));
        StepUntil(() => Holder.Contains("farm"));
        Server.Mend("cdn/HD/menu");
        Stall("cdn/HD/menu");
        Wait(first);
        Assert.Equal(["started play", "started play"], _events[..2]);
        Assert.Equal(["started play", "play 0", "play 0.5", "play 1", "play finished"], _events.Distinct());
        Assert.Equal([true, true], new[] { "farm", "menu" }.Select(Holder.Contains));

        _events.Clear();
        Assert.False(loader.DownloadTag("play").IsPending);
        loader.DownloadTag("play", new DownloadingTagOpts(BackgroundOpt: true));
        Assert.Equal(["play 1", "play finished"], _events);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bundle_that_fails_fails_its_tag(bool inParallel)
    {
        Listen();
        AssetBundleLoader<string> loader = StartSimple(inParallel, "cdn");
        Server.Break("cdn/HD/farm", new Fault.Status(404));
        Exception error = Fail(loader.DownloadTag("play"));
        Assert.IsType<BundleRequestException>(error);
        Assert.Equal($"play finished: {error.Message}", _events[^1]);
        Assert.Equal(inParallel, Asked.Contains("cdn/HD/menu"));
        Server.Mend("cdn/HD/farm");
        Wait(loader.DownloadTag("play"));
    }

    [Fact]
    public void Tags_and_sets_of_bundles_start_only_when_all_of_them_fit_on_the_disk()
    {
        DependentAssetBundleLoader<string> loader = Start("cdn");
        Wait(loader.DownloadTag("common"));
        Listen();
        ulong needed = loader.GetTagSize("play", onlyNonDownloaded: true);
        FreeSpace = needed + 1000;
        string? message = null;
        ulong size = 0;
        loader.DownloadTagsWithCallback(["common", "play"], (text, megabytes) => (message, size) = (text, megabytes));
        StepUntil(() => message != null);
        Assert.StartsWith("Not enough disk space: IsEnough: False, Needed: ", message);
        Assert.Equal(1ul, size);

        var batch = new BatchBundlesLoader<string>(loader, new DiskSpaceResolver(() => FreeSpace, 1000));
        Assert.Equal(needed, Assert.IsType<CheckDiskSpaceException>(Fail(batch.Download(new HashSet<string> { "farm", "menu" }))).Result.NeededBytes);

        FreeSpace++;
        Promise download = batch.Download(new HashSet<string> { "farm", "menu" });
        Assert.Equal((needed, 0.25f), (batch.TotalSize, batch.UpdateProgress(new Loading_BundleProgressChange("farm", 0.5f))));
        Assert.Equal(0.25f, batch.UpdateProgress(new Loading_BundleProgressChange("other", 1)));
        Assert.IsType<DownloadAlreadyStartedException>(Fail(batch.Download(new HashSet<string>())));
        Wait(download);
        Assert.False(batch.IsDownloading);

        // What is here already opens on a full disk.
        FreeSpace = 0;
        Wait(batch.Download(new HashSet<string> { "farm", "menu" }));
        Wait(loader.DownloadTags(["common", "play"]));
        Assert.Equal("started common play", _events[0]);
    }

    private void Listen()
    {
        EventManager.Subscribe<Loading_Started<string>>(this, started => _events.Add($"started {string.Join(' ', started.Tags)}"));
        EventManager.Subscribe<Loading_TagProgressChange<string>>(this, change => _events.Add($"{change.Tag} {change.Progress}"));
        EventManager.Subscribe<Loading_TagFinish<string>>(this,
            finish => _events.Add(finish.Error.Length == 0 ? $"{finish.Tag} finished" : $"{finish.Tag} finished: {finish.Error}"));
    }
}
