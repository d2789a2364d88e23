namespace Tillory.Tests.Bundles;

/// <summary>
/// A game with bundles on a server: "farm" and "menu" need "ui", and that needs "fonts". "start" and "logo", which it needs, came with the game.
/// Every test begins on a device that has never seen the server.
/// </summary>
public abstract class LoaderTest : ServerTest
{
    protected LoaderTest()
    {
        string cache = Path.Combine(AppPaths.Data, "bundles");
        if (Directory.Exists(cache)) Directory.Delete(cache, recursive: true);
        File.Delete(SavedManifest);
        ProjectContextResolver.DeviceStorage.DeleteAll();
        Remote = new SampleContent(Served["cdn"]).Add("fonts", []).Add("ui", ["fonts"]).Add("farm", ["ui"], "farm 1").Add("menu", ["ui"]).Publish();
        Client = new SampleContent(Served["client"]).Add("logo", []).Add("start", ["logo"], "start").Publish();
        Game = new SampleGame(Client)
        {
            Tags = { ["logo"] = "embedded", ["start"] = "embedded", ["fonts"] = "common", ["ui"] = "common", ["farm"] = "play", ["menu"] = "play" },
        };
    }

    internal SampleContent Remote { get; }

    /// <summary>What came with the game.</summary>
    internal SampleContent Client { get; }

    internal SampleGame Game { get; }

    protected static string SavedManifest => Path.Combine(AppPaths.Data, "bundles.xml");

    protected ulong FreeSpace { get; set; } = 1 << 30;

    protected BundlesHolder Holder { get; } = new(autoClear: false);

    /// <summary>What the server was asked for so far.</summary>
    protected IEnumerable<string> Asked => Server.Answers.Select(answer => answer.Path);

    /// <summary>The game starts anew: nothing is loaded, but what was downloaded is there.</summary>
    /// <param name="addresses">Folders of the server; its content lies in "cdn".</param>
    protected DependentAssetBundleLoader<string> Start(params string[] addresses) => new(StartSimple(true, addresses), Game);

    protected AssetBundleLoader<string> StartSimple(bool inParallel, params string[] addresses)
    {
        Holder.UnloadBundles();
        string[] urls = [.. addresses.Select(address => $"{Server.Address}/{address}")];
        var cdn = new CdnUtility<int>(new CdnSettings<int>(new Dictionary<int, string[]> { [0] = urls }, 0, false,
            static (_, mode) => mode, static mode => $"{mode}"));
        return new AssetBundleLoader<string>(new AssetBundleLoaderSettings(true, "bundles.xml", DownloadTimeout: 25,
            InfoExpirationTime: 3600, inParallel, RetryAttempts: 3) { ClientFolder = Path.GetDirectoryName(Client.PathOf("HD"))! },
            Game, cdn, new CdnRequest(cdn, Requests), Holder,
            new DiskSpaceResolver(() => FreeSpace, threshold: 1000), () => BundlesType.HD, TestProject.Version);
    }

    /// <summary>Lets the time run out for a request that the server has taken and does not answer.</summary>
    protected void Stall(string path)
    {
        StepUntil(() => Asked.Contains(path));
        Step(30);
    }

    protected static T Wait<T>(Promise<T> promise)
    {
        StepUntil(() => !promise.IsPending);
        return promise.Value;
    }

    protected static void Wait(Promise promise) => Wait(promise.Then(static () => true));

    /// <summary>Waits for the end of something that must fail, and gives the reason.</summary>
    protected static Exception Fail(PromiseBase promise)
    {
        StepUntil(() => !promise.IsPending);
        return promise.Error ?? throw new InvalidOperationException("It went well.");
    }
}
