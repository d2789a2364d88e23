/*
 * Runs CdnResourcesManager against a local server whose files lie in the Served folder, with this
 * class itself acting as the provider of pack ids. A test puts images where the server or the
 * game's own content finds them, calls RefreshResourcesDownloads and then steps the engine until
 * the manager's state, the cache folder or the list of complaints shows the outcome. The cache
 * lies under Served as well, so tests can plant, count and delete cached images directly.
 */
using System.Numerics;

namespace Tillory.Tests.CdnResources;

public sealed class CdnResourcesManagerTests : ServerTest, ICdnResourcesInfoProvider
{
    private readonly List<string> _complaints = [];
    /// <summary>
    /// GetResourcePackIds hands out this very list, so a test changes the wanted pack by writing to
    /// element 0 before it refreshes.
    /// </summary>
    private readonly List<string> _packs = ["offer"];
    private readonly CdnResourcesExternalSettings _settings;

    public CdnResourcesManagerTests()
    {
        // For the pack "offer" and the name "icon" these formats lead to offer_icon.png on the
        // server, Sales/offer_icon in the game's resources and cache/offer_icon.png on disk.
        _settings = new CdnResourcesExternalSettings
        {
            ResourceNames = ["icon", "window"],
            OptionalResourceNames = ["decor"],
            BaseResourcesDownloadUrlGetter = () => Server.Address,
            LogCallback = (type, message) =>
            {
                if (type == TraceType.Error) _complaints.Add(message);
            },
            RemoteResourcePathFormat = "{0}/{1}_{2}.png",
            EmbeddedResourcePathFormat = "Sales/{0}",
            CachedResourcePathFormat = Served.Path + "/cache/{1}",
        };
        Directory.CreateDirectory(Served["content"]);
        Assets.Open(Served["content"]);
    }

    public IReadOnlyList<string> GetResourcePackIds() => _packs;

    [Fact]
    public void A_pack_is_ready_when_its_required_images_are_there_and_stays_so_once_it_was_used()
    {
        ServeImage("offer_icon", 50, 50);
        ServeImage("offer_window", 80, 60);
        var manager = new CdnResourcesManager(this, _settings);
        // Nothing is embedded or cached yet, so there is no pack to give.
        Assert.Null(manager.GetResourcePack("offer"));
        manager.RefreshResourcesDownloads();
        // The optional "decor" is not served at all, so waiting for it would keep the pack from
        // ever becoming ready.
        StepUntil(() => manager.IsResourcePackReady("offer"));

        ResourcePack pack = manager.GetResourcePack("offer")!;
        Assert.Equal(["icon", "window"], pack.Resources.Keys.Order());
        Assert.Equal((new Vector2(80, 60), Vector2.Zero), (pack.Resources["window"].Size, pack.Resources["window"].Pivot));
        // One by one: the optional image may still be on its way into the folder.
        foreach (string image in Directory.GetFiles(Served["cache"], "*.png")) File.Delete(image);
        // The cached files are gone by now, so the same instance can only come from the manager's
        // memory.
        Assert.Same(pack, manager.GetResourcePack("offer"));
        Assert.Empty(_complaints);
    }

    [Fact]
    public void Only_whole_images_of_a_real_size_get_into_the_cache()
    {
        // A width of 49 is refused as suspicious, while 50 by 50 passes in the other tests.
        ServeImage("offer_icon", 49, 60);
        ServeImage("offer_window", 60, 60);
        Server.Break("offer_window.png", new Fault.Unannounced());
        // Arrives whole but cannot be decoded, which gives the "Failed to load sprite" complaint.
        Serve("offer_decor.png", "no image");
        var manager = new CdnResourcesManager(this, _settings);
        manager.RefreshResourcesDownloads();
        StepUntil(() => _complaints.Count == 3);

        // Cutting at the first quote drops the changing paths, and sorting makes the order in
        // which the downloads end irrelevant.
        Assert.Equal(
            [
                "Quarnel.CdnResourcesDownloadManager.TryApplyRemoteResourceToFile: invalid ",
                "Quarnel.SpriteFileSystemResourceLoader.IsSpriteValid: texture size is suspicious at ",
                "Quarnel.SpriteFileSystemResourceLoader.LoadResource: Failed to load sprite from ",
            ],
            _complaints.Select(line => line.Split('\'')[0]).Order());
        Assert.Empty(Directory.GetFiles(Served["cache"], "*.png"));
        Assert.False(manager.IsResourcePackReady("offer"));
    }

    [Fact]
    public void A_damaged_image_in_the_cache_gives_way_to_a_new_one()
    {
        ServeImage("offer_icon", 50, 50);
        ServeImage("offer_window", 50, 50);
        // The damaged files sit at the very paths the downloads are saved to, so a pack can only
        // appear once both have been replaced.
        Serve("cache/offer_icon.png", "damaged");
        Serve("cache/offer_window.png", "damaged");
        var manager = new CdnResourcesManager(this, _settings with { RestartDownloadsForReadyResourcePacks = true });
        manager.RefreshResourcesDownloads();
        StepUntil(() => manager.GetResourcePack("offer") != null);
    }

    [Fact]
    public void What_came_with_the_game_is_downloaded_only_on_request()
    {
        WriteResources("Sales/offer_icon", "Sales/offer_window");
        ServeImage("offer_icon", 50, 50);
        var manager = new CdnResourcesManager(this, _settings);
        manager.RefreshResourcesDownloads();
        // Ten steps of half a second leave room for a request, and none may come, because both
        // required images are embedded.
        Step(0.5f, 10);
        Assert.Equal("Sales/offer_window", manager.GetResourcePack("offer")!.Resources["window"].Name);
        Assert.Empty(Server.Answers);

        new CdnResourcesManager(this, _settings with { RestartDownloadsForReadyResourcePacks = true }).RefreshResourcesDownloads();
        StepUntil(() => File.Exists(Served["cache/offer_icon.png"]));
    }

    [Fact]
    public void Nothing_is_asked_without_a_server_nor_for_a_name_that_leads_elsewhere()
    {
        new CdnResourcesManager(this, _settings with { BaseResourcesDownloadUrlGetter = () => "" }).RefreshResourcesDownloads();
        Assert.Empty(_complaints);
        // With this id the formatted paths would climb out of their folders; the manager complains
        // once and sends no request.
        _packs[0] = "../offer";
        var manager = new CdnResourcesManager(this, _settings);
        manager.RefreshResourcesDownloads();
        Step(0.5f, 10);
        Assert.False(manager.IsResourcePackReady("../offer"));
        Assert.Single(_complaints);
        Assert.Empty(Server.Answers);
    }

    /// <summary>
    /// Four bytes a pixel, so 50 by 50 takes 10,000 bytes; only the size matters to these tests.
    /// </summary>
    private void ServeImage(string name, int width, int height) =>
        File.WriteAllBytes(Served[name + ".png"], new Pixels(width, height, new byte[width * height * 4]).ToPng());

    private void WriteResources(params string[] sprites)
    {
        var page = new Texture(1, 1) { Name = "page" };
        // One serialized sprite serves under all the given names. Its size of 1 by 1 is far below
        // what a download needs, yet the embedded copy is accepted.
        var sprite = new Sprite(page, new Rect(0, 0, 1, 1)) { Size = Vector2.One, Area = new Rect(0, 0, 1, 1), Pivot = Vector2.Zero };
        var bytes = new MemoryStream();
        sprite.Write(new BinaryWriter(bytes));
        BundleFile.Write(Served["content/resources.bundle"], "resources", [],
            [(AssetKind.Texture, "page", PackedPixels.Pack(1, 1, [[1, 2, 3, 4]])), .. sprites.Select(name => (AssetKind.Sprite, name, bytes.ToArray()))]);
    }
}
