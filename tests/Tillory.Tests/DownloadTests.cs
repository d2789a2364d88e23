using System.IO.Compression;
using System.Text;
using QN.Analytics;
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

    [Fact]
    public void Whoever_comes_to_a_farm_that_is_not_here_without_a_network_still_has_the_town()
    {
        _server.Files.Locate = static _ => "nothing";
        File.WriteAllText(Path.Combine(Data, "save.xml"), $"""<root client="35000017" version="25"><progress farm="Sunny" level="0"/><comics shown="true"/>{MenuGame.Stories}</root>""");
        Start(ContentWithout("kitchen_sunny.bundle"));
        Until("PlayButton");
        State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        Wait(1);
        Windows.HideAllWindows(force: true);   // what the menu had to say first
        Wait(1);

        // A level that could not be opened is not being cooked: the menu says what is wrong.
        Press("PlayButton");
        Until("Play");
        Wait(1);
        Press("Play");
        Until("ContinueButton");
        Wait(1);
        PressAway("ContinueButton");
        Until("PlayButton");
        Directory.CreateDirectory(Path.Combine(Data, "save.xml.tmp"));   // nothing can be written there
        State.BalanceController.AddSoft(1, "test");
        WaitUntil(static () => Scenes.Find<SaveSign>()!.Plate.Active);
        Assert.True(Scenes.Find<SaveSign>()!.Plate.Active);
    }

    [Fact]
    public void A_farm_that_is_slow_to_come_keeps_nobody_from_the_town()
    {
        const string Kitchen = "kitchen_sunny";
        using var end = new ManualResetEventSlim();
        _server.Files.Locate = path =>
            path.EndsWith(Kitchen, StringComparison.Ordinal) && end.Wait(TimeSpan.FromMinutes(1)) ? "nothing" : Server.ContentFolder.Locate(path);
        File.WriteAllText(Path.Combine(Data, "save.xml"), """<root client="35000017" version="25"><progress farm="Sunny" level="0"/><comics shown="true"/></root>""");
        Start(ContentWithout(Kitchen + ".bundle"));
        Until("PlayButton");
        Assert.True(FarmContext.Instance.BundlesLoader.IsBundleCurrentDownloading(Kitchen));
        double start = Time.Now;
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Until(static () => FarmContext.Instance.LoadingService.IsActive);
        Until("PlayButton");
        Assert.InRange(Time.Now - start, 0, 4);   // Nor does it hold up anybody for a moment at each change of scene.
        end.Set();
    }

    /// <summary>Or a new guest would be missed in every level, and a new dish could be ordered where nobody can make it.</summary>
    [Fact]
    public void A_game_begins_with_the_newest_configs_once_all_is_there_that_came_out_with_them()
    {
        string pack = Utils.NetUtils.GetConfigsPackLink(ConfigPack.Main);
        _server.Files.Locate = static path => path.EndsWith("bundles.xml", StringComparison.Ordinal) ? "nothing" : Server.ContentFolder.Locate(path);
        _server.Break(pack, new Fault.Instead(PackWith("main", "BundleConfig.xml", "</root>", "<bundle name='visitor_new' tag='level'/>")));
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

    /// <summary>All other news wait for it.</summary>
    [Fact]
    public void The_makers_hear_of_a_bundle_that_is_missing_on_their_server()
    {
        string published = ContentWithout("");
        Change(published, "metaprefabssetup", "type=\"Statue\"", "type=\"Obelisk\"");
        File.Delete(Path.Combine(published, "metaprefabssetup.bundle"));
        using LocalServer studio = Serve(published);
        studio.Files.Locate = Server.ContentFolder.Locate;
        Environment.SetEnvironmentVariable(AddressVariable, studio.Address);
        Start(ContentFolder());
        var told = new List<string>();
        EventManager.Subscribe<IAnalyticsEvent>(this, news => told.Add(news.EventName));
        Until(() => told.Contains("download_exception"));
    }

    /// <summary>Or what is published between the two would bring new kitchens to old configs.</summary>
    [Fact]
    public void The_list_of_bundles_is_asked_for_together_with_the_configs()
    {
        _server.Files.Locate = Server.ContentFolder.Locate;
        Start(ContentFolder());
        Until("Skip");
        FarmConfigLoader configs = FarmContext.Instance.ConfigsLoader;
        configs.ResetLastLoadTime();
        Until(() => configs.CanStartDownloadNewConfigs);
        int before = CountLists();
        using var end = new ManualResetEventSlim();
        _server.Files.Locate = path =>
        {
            if (path.EndsWith("main.zip", StringComparison.Ordinal)) end.Wait(TimeSpan.FromMinutes(1));
            return Server.ContentFolder.Locate(path);
        };
        configs.DownloadNewestConfigs();
        Until(() => CountLists() > before);
        end.Set();

        int CountLists() => _server.Answers.Count(static answer => answer.Path.EndsWith("bundles.xml", StringComparison.Ordinal));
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
        WaitForPublished();
        LeaveTheMenuAndComeBack();
        Assert.NotNull(State.SpriteSetupController.MetaTemplatesSetup?.GetMetaShopIcon("Obelisk"));
        RuntimeMetaGridState town = State.MetaController.RuntimeMetaGridState!;
        Assert.Contains("Obelisk", town.Footprints);

        LeaveTheMenuAndComeBack();
        Assert.Same(town, State.MetaController.RuntimeMetaGridState);   // nothing is new: it lives on

        PublishShed(studio);   // Or nothing could be repaired.
        studio.Break(Utils.NetUtils.GetConfigsPackLink(ConfigPack.Main), new Fault.Instead(PackWith("main", "ABTestConfig.xml", "<overrides>", """
            <test name="sheds" enabled="true" max_user_level="50"><group name="all" cohort_min_value="0" cohort_max_value="f"/></test>
            """)));
        WaitForPublished();
        Wait(11);   // A test that begins meanwhile brings nothing into the open scene.
        Assert.NotEqual("Shed", State.MetaController.GetNextRestorationObject()?.ObjectName);
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Until(static () => FarmContext.Instance.LoadingService.IsActive);
        Until("PlayButton");
        Assert.Equal("Shed", State.MetaController.GetNextRestorationObject()?.ObjectName);
        Assert.Contains("Shed", State.MetaController.RuntimeMetaGridState!.PlacedStates.Keys);
        Assert.True(State.ABTestController.HasTest("sheds"));

        // A game that is opened later begins with it.
        Change(published, "metaprefabssetup", "type=\"Obelisk\"", "type=\"Column\"");
        Start(ContentFolder());
        Until("PlayButton");
        Assert.Contains("Column", State.MetaController.RuntimeMetaGridState!.Footprints);
    }

    /// <summary>The first menu reads the configs again, whatever the server does.</summary>
    [Fact]
    public void What_is_published_during_the_first_level_counts_as_a_whole_even_if_the_server_is_silent_afterwards()
    {
        string published = ContentWithout("");
        using LocalServer studio = Serve(published);
        using var end = new ManualResetEventSlim();
        studio.Files.Locate = Server.ContentFolder.Locate;
        Environment.SetEnvironmentVariable(AddressVariable, studio.Address);
        Start(ContentFolder());
        Until("Skip");
        Press("Skip");
        Until("HideButton");

        Change(published, "metaprefabssetup", "type=\"Statue\"", "type=\"Obelisk\"");
        PublishShed(studio);
        WaitForPublished();
        studio.Files.Locate = _ => end.Wait(TimeSpan.FromMinutes(1)) ? "nothing" : "";
        studio.Mend(Utils.NetUtils.GetConfigsPackLink(ConfigPack.Meta));
        FarmContext.Instance.ConfigsLoader.ResetLastLoadTime();
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Until(static () => FarmContext.Instance.LoadingService.IsActive);
        Until("PlayButton");
        end.Set();
        Assert.True(State.MetaController.IsMetaRestorationObjectName("Shed"));
        Assert.Contains("Obelisk", State.MetaController.RuntimeMetaGridState!.Footprints);
    }

    /// <summary>An old building that is next to be repaired.</summary>
    private static void PublishShed(LocalServer studio) =>
        studio.Break(Utils.NetUtils.GetConfigsPackLink(ConfigPack.Meta), new Fault.Instead(PackWith("meta", "MetaRestorationConfig.xml", "</objects>", """
            <object name="Shed" type="House" subtype="House_0"><coords value="11, 3"/><steps><step name="Repair" unlock_level="America,0"/></steps></object>
            """)));

    private void WaitForPublished()
    {
        FarmContext.Instance.ConfigsLoader.ResetLastLoadTime();
        Promise arrival = FarmContext.Instance.ConfigsLoader.DownloadNewestConfigs();
        Until(() => !arrival.IsPending);
    }

    private void LeaveTheMenuAndComeBack()
    {
        MainThread.Post(() =>
        {
            State.LevelController.StartLevel(State.ProgressController.NextLevelId!, [], recommendedPreLevelBoosterActive: false);
            FarmContext.Instance.LoadingService.LoadFarm("America");
        });
        Until(static () => Scenes.Active.Name == "Farm_America" && !FarmContext.Instance.LoadingService.IsActive);
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Until("PlayButton");
    }

    private static LocalServer Serve(string content) => LocalServer.Start(content).Result;

    /// <param name="end">The new lines stand before it.</param>
    private static byte[] PackWith(string name, string config, string end, string lines)
    {
        var pack = new MemoryStream();
        pack.Write(File.ReadAllBytes(Path.Combine(ContentFolder(), "configs", name + ".zip")));
        using (var archive = new ZipArchive(pack, ZipArchiveMode.Update, leaveOpen: true))
        {
            using Stream file = archive.GetEntry(config)!.Open();
            string text = new StreamReader(file).ReadToEnd().Replace(end, lines + end, StringComparison.Ordinal);
            file.SetLength(0);
            file.Write(Encoding.UTF8.GetBytes(text));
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
