using System.IO.Compression;
using System.Text;
using Tillory.Server;

namespace Tillory.Tests;

/// <summary>A build that gets its content from a server.</summary>
public sealed class DownloadTests : PlayedGame
{
    private const string AddressVariable = "TILLORY_CdnAddress";
    private readonly LocalServer _server = Serve(ContentFolder());

    public DownloadTests()
    {
        Pace = 10;
        Environment.SetEnvironmentVariable(AddressVariable, _server.Address);
    }

    public override void Dispose()
    {
        Environment.SetEnvironmentVariable(AddressVariable, null);
        base.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void What_came_with_the_game_is_played_without_a_network_and_the_rest_as_soon_as_it_is_back()
    {
        string content = ContentWithout("kitchen_america.bundle");
        _server.Files.Locate = static _ => "nothing";
        Start(content);
        Until("Skip");
        Press("Skip");
        Until("ContinueButton");
        Wait(1);

        _server.Files.Locate = Server.ContentFolder.Locate;
        Press("ContinueButton");
        Until("HideButton");
        IEnumerable<string> sent = _server.Answers.Where(static answer => answer.Status == 200).Select(static answer => answer.Path);
        Assert.Equal(["bundles.xml", "kitchen_america"],
            sent.Where(static path => path.StartsWith("bundles/", StringComparison.Ordinal)).Select(Path.GetFileName).Distinct());

        // What was downloaded once stays, and waits for no server that has fallen silent.
        using var end = new ManualResetEventSlim();
        _server.Files.Locate = _ => end.Wait(TimeSpan.FromMinutes(1)) ? "nothing" : "";
        Start(content);
        Until("HideButton");
        end.Set();
    }

    /// <summary>Or a new guest would be missed in every level, and a new dish could be ordered where nobody can make it.</summary>
    [Fact]
    public void A_game_begins_with_the_newest_configs_once_all_is_there_that_came_out_with_them()
    {
        string pack = Utils.NetUtils.GetConfigsPackLink(ConfigPack.Main);
        _server.Files.Locate = static path => path.EndsWith("bundles.xml", StringComparison.Ordinal) ? "nothing" : Server.ContentFolder.Locate(path);
        _server.Break(pack, new Fault.Instead(MainPackWith("<bundle name='visitor_new' tag='level'/>")));
        Assert.False(BeginsWithNewest());
        _server.Mend(pack);
        Assert.True(BeginsWithNewest());

        bool BeginsWithNewest()
        {
            Start(ContentFolder());
            Until(static () => GameState.SafeInstance != null);
            return FarmContext.Instance.ConfigsLoader.HasConfigInSave<DefsConfig>();
        }
    }

    [Fact]
    public void What_is_published_while_the_game_is_open_can_be_built_from_the_next_menu_on()
    {
        string published = ContentWithout("");
        using LocalServer studio = Serve(published);
        studio.Files.Locate = Server.ContentFolder.Locate;
        Environment.SetEnvironmentVariable(AddressVariable, studio.Address);
        File.WriteAllText(Path.Combine(Data, "save.xml"), """
            <root client="35000017" version="25"><progress farm="America" level="1"/><comics shown="true"/></root>
            """);
        Start(ContentFolder());
        Until("PlayButton");

        Change(published, "metaprefabssetup", "type=\"Statue\"", "type=\"Obelisk\"");
        FarmContext.Instance.ConfigsLoader.ResetLastLoadTime();
        Promise arrival = FarmContext.Instance.ConfigsLoader.DownloadNewestConfigs();
        Until(() => !arrival.IsPending);
        LeaveTheMenuAndComeBack();
        Assert.NotNull(State.SpriteSetupController.MetaTemplatesSetup?.GetMetaShopIcon("Obelisk"));
        RuntimeMetaGridState town = State.MetaController.RuntimeMetaGridState!;
        Assert.Contains("Obelisk", town.Footprints);

        LeaveTheMenuAndComeBack();
        Assert.Same(town, State.MetaController.RuntimeMetaGridState);   // nothing is new: it lives on
    }

    private void LeaveTheMenuAndComeBack()
    {
        MainThread.Post(() =>
        {
            State.LevelController.StartLevel(State.ProgressController.NextLevelId!, [], recommendedPreLevelBoosterActive: false);
            FarmContext.Instance.LoadingService.LoadFarm("America");
        });
        Until(static () => Scenes.Active.Name == "Farm_America" && !FarmContext.Instance.LoadingService.IsActive);
        // As in any level that is played.
        Until(static () =>
        {
            GC.Collect();
            return Assets.Loaded("metaprefabssetup") == null;
        });
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Until("PlayButton");
    }

    private static LocalServer Serve(string content) => LocalServer.Start(content).Result;

    private static byte[] MainPackWith(string bundle)
    {
        var pack = new MemoryStream();
        pack.Write(File.ReadAllBytes(Path.Combine(ContentFolder(), "configs", "main.zip")));
        using (var archive = new ZipArchive(pack, ZipArchiveMode.Update, leaveOpen: true))
        {
            using Stream config = archive.GetEntry("BundleConfig.xml")!.Open();
            string text = new StreamReader(config).ReadToEnd().Replace("</root>", bundle + "</root>", StringComparison.Ordinal);
            config.SetLength(0);
            config.Write(Encoding.UTF8.GetBytes(text));
        }
        return pack.ToArray();
    }

    /// <summary>That bundle is to be had from the server alone.</summary>
    private string ContentWithout(string bundle)
    {
        string content = Path.Combine(Data, "content");
        Directory.CreateDirectory(content);
        foreach (string file in Directory.GetFiles(ContentFolder()).Where(file => Path.GetFileName(file) != bundle))
            File.CreateSymbolicLink(Path.Combine(content, Path.GetFileName(file)), file);
        return content;
    }
}
