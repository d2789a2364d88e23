using QN.Bundles.Exceptions;

namespace Tillory.Tests.Startup;

public class BatchDownloadTests : WorldTest
{
    private readonly IBundlesLoader<BundleTag> _loader;
    private readonly LateBundles _bundles;
    private readonly BatchBundlesLoaderAdapter _batch;
    private ulong _free = 100;

    public BatchDownloadTests()
    {
        (_loader, _bundles) = LateBundles.Create();
        _batch = new BatchBundlesLoaderAdapter(_loader, null!, new DiskSpaceResolver(() => _free, 10));
    }

    [Fact]
    public void What_many_ask_for_comes_once_and_every_bundle_counts_the_same()
    {
        Promise<IBundleWrapper> kitchen = _batch.DownloadBundle("kitchen"), foods = _batch.DownloadBundle("foods");
        Assert.Same(kitchen, _batch.DownloadBundle("kitchen"));
        Assert.Empty(_bundles.Requests);
        Assert.Equal(1, _batch.UpdateProgress(new Loading_BundleProgressChange("kitchen", .5f)));

        Promise download = _batch.Download();
        Assert.Equal(["kitchen", "foods"], _bundles.Requests.Select(static request => request.Bundle));
        Assert.Equal(.25f, _batch.UpdateProgress(new Loading_BundleProgressChange("kitchen", .5f)));
        Assert.Equal(.25f, _batch.UpdateProgress(new Loading_BundleProgressChange("somebody else's", 1)));
        Promise<IBundleWrapper> late = _batch.DownloadBundle("late");
        foreach ((_, Promise<IBundleWrapper> arrival) in _bundles.Requests) arrival.Resolve(null!);
        Step();
        Assert.All((PromiseBase[])[kitchen, foods, late, download], static promise => Assert.Equal(PromiseState.Resolved, promise.State));
        Assert.False(_batch.IsDownloading);
    }

    [Fact]
    public void The_rest_of_a_batch_that_failed_leaves_the_next_one_alone()
    {
        _batch.DownloadBundle("broken");
        Promise<IBundleWrapper> slow = _batch.DownloadBundle("slow");
        Promise failed = _batch.Download();
        _bundles.Request("broken").Reject(new IOException("no network"));
        Step();
        Assert.Equal("no network", failed.Error?.Message);

        Promise<IBundleWrapper> next = _batch.DownloadBundle("next");
        _bundles.Request("slow").Resolve(null!);
        Step();
        Assert.Equal((PromiseState.Resolved, PromiseState.Pending), (slow.State, next.State));
        Promise download = _batch.Download();
        _bundles.Request("next").Resolve(null!);
        Step();
        Assert.Equal((PromiseState.Resolved, PromiseState.Resolved), (next.State, download.State));
    }

    [Fact]
    public void On_a_full_disk_everybody_is_told_and_what_nobody_needs_stops_no_scene()
    {
        _free = 11;
        Promise<IBundleWrapper> kitchen = _batch.DownloadBundle("kitchen");
        Promise download = _batch.Download();
        Assert.All((PromiseBase[])[kitchen, download], static promise => Assert.IsType<CheckDiskSpaceException>(promise.Error));
        Assert.Empty(_bundles.Requests);
        Assert.Empty(_batch.BundlesToDownload);

        _batch.DownloadBundle("optional", new DownloadingBundleOpts(BackgroundOpt: true));
        download = _batch.Download();
        _bundles.Request("optional").Reject(new IOException("full"));
        Step();
        Assert.Equal(PromiseState.Resolved, download.State);
    }
}
