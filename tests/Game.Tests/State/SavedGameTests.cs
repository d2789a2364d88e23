using System.Xml;
using Tillory.Tests.Files;

namespace Tillory.Tests.State;

/// <summary>Whatever happens to the files, the player keeps the best saved game there is.</summary>
public class SavedGameTests : GameTest
{
    private const string Global = "save.xml";
    private const string Local = "localSave.xml";

    [Fact]
    public void Each_controller_has_a_place_of_its_own()
    {
        GameState state = Start();
        Assert.True(state.Save());
        string[] names = [.. state.Controllers.Select(controller => controller.Name)];
        Assert.Equal(names.Distinct(), names);
        foreach (string document in new[] { Global, Local }) Assert.Equal(names, Read(document).ChildNodes.Cast<XmlNode>().Select(node => node.Name));
    }

    [Fact]
    public void A_save_needs_no_frame_and_the_last_of_many_counts()
    {
        GameState state = Start();
        for (int soft = 1; soft <= 100; soft++)
        {
            state.BalanceController.Load(Parse($"<balance soft='{soft}'/>"));
            Assert.True(state.Save());
        }
        string path = Path.Combine(AppPaths.Data, Global);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(path) && File.ReadAllText(path).Contains("soft=\"100\""), TimeSpan.FromSeconds(30)));
    }

    [Fact]
    public void A_folder_that_was_deleted_while_playing_is_made_again()
    {
        string folder = AppPaths.Data;
        AppPaths.Data = PathOf("played");
        GameState state = Start();
        Assert.True(state.Save());
        Directory.Delete(PathOf(""), recursive: true);
        state.BalanceController.Load(Parse("<balance soft='100'/>"));
        state.Save();
        FarmContext.DeviceStorage.SetString("language", "German");
        string save = PathOf(Global), device = PathOf("device.json");
        AppPaths.Data = folder;

        Assert.False(state.IsSaveFailing);
        Assert.Contains("soft=\"100\"", File.ReadAllText(save));
        Assert.Equal("German", new DeviceStore(device).GetText("language"));
    }

    [Fact]
    public void A_save_that_is_a_link_stays_one()
    {
        string real = Path.Combine(Directory.CreateDirectory(PathOf("elsewhere")).FullName, "farm.xml");
        File.CreateSymbolicLink(PathOf(Global), real);
        for (int start = 0; start < 2; start++) Assert.True(Start().Save());
        Assert.Equal(real, new FileInfo(PathOf(Global)).LinkTarget);
        Assert.False(Start().IsFirstSession);
        Assert.Equal(Read(Global).OuterXml, XmlUtils.LoadXmlDocumentFromDirectory("farm.xml", true, 0, PathOf("elsewhere")).Document!.DocumentElement!.OuterXml);
    }

    [Fact]
    public void What_has_lost_its_name_is_lost_alone()
    {
        File.WriteAllText(PathOf(Global), Document([
            "<balance soft='100' />", "<dialog><finished id='' /><finished id='hello' /></dialog>",
            "<upgrades><farm name=''/><farm name='America'><upgrade level='1'/><upgrade name='Cow' level='2'/></farm></upgrades>"]));
        GameState state = Start();
        Assert.Equal((100, false), (state.BalanceController.Soft, state.IsLastSaveLost));
        Assert.Equal(["hello"], state.DialogController.Saved.FinishedDialogIds);
        Assert.True(state.UpgradesController.Saved.TryGetFarmUpgradeState("America", "Cow", out FarmUpgradeState? cow));
        Assert.Equal(2, cow.UpgradeLevel);
    }

    [Fact]
    public void A_late_game_is_the_same_after_every_start()
    {
        using var reader = new StreamReader(typeof(SavedGameTests).Assembly.GetManifestResourceStream("LateGame.xml")!);
        string lateGame = Parse(reader.ReadToEnd()).OuterXml;
        File.WriteAllText(PathOf(Global), lateGame);
        for (int i = 0; i < 2; i++)
        {
            Assert.True(Start(clock: new TestClock(new DateTime(2026, 12, 17))).Save());   // the day of that save
            Assert.Equal(lateGame, Read(Global).OuterXml);
        }
    }

    [Fact]
    public void The_first_launch_is_kept_and_an_old_save_that_missed_it_takes_its_next_start()
    {
        File.WriteAllText(PathOf(Global), Document(["""<advertisement first_launch_time="-62135596800" />"""]));
        string[] saved = [.. new[] { 5, 6 }.Select(day =>
        {
            Assert.True(Start(clock: new TestClock(new DateTime(2026, 1, day))).Save());
            return Read(Global)["advertisement"]!.GetAttribute("first_launch_time");
        })];
        Assert.Equal(["1767571200", "1767571200"], saved);
    }

    [Theory]
    // The save, its backup, the copy from the last good start; then the money of the one that is loaded, or a new game.
    [InlineData("good", "good", "good", "100")]
    [InlineData("half", "good", "good", "200")]
    [InlineData("gone", "good", "good", "200")]
    [InlineData("half", "half", "good", "300")]
    [InlineData("empty", "gone", "good", "300")]
    [InlineData("no root", "gone", "good", "300")]
    [InlineData("half", "half", "half", null)]
    [InlineData("gone", "gone", "gone", null)]
    public void The_best_saved_game_there_is_is_loaded(string save, string backup, string latest, string? soft)
    {
        Put(Global, save, 100);
        Put(Global + ".bac", backup, 200);
        Put(Global + ".latest", latest, 300);
        File.WriteAllText(PathOf(Local), "<root><sound");   // costs nobody the game

        GameState state = Start();

        Assert.Equal(soft == null, state.IsFirstSession);
        Assert.Equal(soft is null or "300" && save != "gone", state.IsLastSaveLost);
        if (soft == "300") Assert.Equal(Content(save, 100), File.ReadAllText(PathOf(Global + ".corrupted")));
        Assert.True(state.Save());
        if (soft != null) Assert.Equal(soft, Soft);
    }

    [Theory, InlineData(BuildType.PRODUCTION, BuildType.DEV), InlineData(BuildType.DEV, BuildType.PRODUCTION)]
    public void Every_build_reads_what_another_wrote(BuildType writer, BuildType reader)
    {
        Put(Global, "good", 100);
        Assert.True(Start(writer).Save());
        Assert.Equal(writer == BuildType.PRODUCTION, Convert.TryFromBase64String(File.ReadAllText(PathOf(Global)), new byte[1 << 16], out _));
        Assert.False(Start(reader).IsFirstSession);
        // A readable save in the players' build is worth a line, as somebody may have changed it.
        Assert.All(Log.Exceptions, static error => Assert.IsType<QN.Utils.Encoding.MalformedBase64Exception>(error));
    }

    [Theory]
    [InlineData(0, 36, 0, 0, true)]
    [InlineData(1, 0, 0, 0, true)]
    [InlineData(0, 35, 1, 0, false)]
    public void A_save_from_the_future_is_neither_loaded_nor_touched(int major, int minor, int revision, int qaRevision, bool isFromFuture)
    {
        string text = $"""<root client="{new VersionInfo(major, minor, revision, qaRevision).ClientUniqueVer}" version="26"><balance soft="100" /></root>""";
        File.WriteAllText(PathOf(Global), text);
        GameState state = Start();
        Assert.Equal((isFromFuture, false), (state.IsFromFuture, state.IsFirstSession));

        using (state.BeginUnsaveGroup(saveAnyways: true)) state.Save();
        state.SaveAndUpload(important: true);
        Assert.Equal(!isFromFuture, state.Save());
        Assert.Equal(!isFromFuture, state.ReplaceSave("""<root version="25"/>"""));
        Assert.Equal(isFromFuture, File.ReadAllText(PathOf(Global)) == text);
    }

    [Fact]
    public void A_full_disk_leaves_the_last_save_and_is_told()
    {
        string folder = AppPaths.Data;
        using var disk = new TempFolder();
        using (var full = new FullDisk(disk.Path, Global + ".tmp"))
        {
            AppPaths.Data = disk.Path;
            Put(Global, "good", 100);
            GameState state = Start();
            TestController large = state.Add(new TestController(state, "test"));
            Assert.True(state.Save());
            large.Text = new string('x', 60_000);
            full.Fill();

            state.Save();
            state.FinishSaving();
            Assert.True(state.IsSaveFailing);
            Assert.Equal("100", Soft);
            Assert.Contains(Log.Exceptions, error => error is GameStateSaveException { Message: "Failed to save state: 'save.xml'." });

            // It is tried again without being asked, so that the player sees the sign go.
            full.MakeRoom();
            large.Text = "fits";
            Time.RealClock = static () => 1000;
            Step();
            state.FinishSaving();
            Assert.False(state.IsSaveFailing);
            Assert.Equal("fits", Read(Global)["test"]!.GetAttribute("text"));
            AppPaths.Data = folder;
        }
    }

    [Theory]
    [InlineData("""<root client="35000017" version="25"><balance soft="500"/></root>""", true)]
    [InlineData("<root><balance", false)]
    [InlineData("<html/>", false)]
    [InlineData("""<root client="35000017" version="25"><balance soft="500"/><test broken="true"/></root>""", false)]
    public void A_save_from_the_cloud_is_taken_only_when_it_is_sound(string text, bool isTaken)
    {
        GameState state = Start();
        state.Add(new TestController(state, "test"));
        state.BalanceController.Load(Parse("""<balance soft="100"/>"""));
        state.SoundController.LocalLoad(Parse("""<sound sound_enabled="false"/>"""));

        Assert.Equal(isTaken, state.ReplaceSave(text));
        Assert.True(state.Save());
        Assert.Equal(isTaken ? "500" : "100", Soft);
        Assert.Equal("false", Read(Local)["sound"]!.GetAttribute("sound_enabled"));
    }

    [Fact]
    public void A_deleted_profile_stays_deleted()
    {
        GameState state = Start();
        for (int i = 0; i < 3; i++) Assert.True(state.Save() & state.Reload());
        Directory.CreateDirectory(PathOf(Global + ".corrupted"));   // cannot be deleted as a file
        state.ResetProfile();
        Assert.Equal([], Directory.GetFiles(AppPaths.Data, "*ave.xml*"));
        state.Reload();
        Assert.True(state.IsFirstSession);
        Assert.False(Start().IsLastSaveLost);
    }

    [Fact]
    public void A_save_that_has_vanished_is_noticed()
    {
        GameState state = Start();
        Assert.True(state.Save());
        state.FinishSaving();
        Start();
        foreach (string file in new[] { Global, Global + ".bac" }) File.Delete(PathOf(file));
        Assert.Empty(Log.Exceptions);

        state = Start();
        Assert.Equal((true, false), (state.IsLastSaveLost, state.IsFirstSession));
        Assert.Equal($"Failed to load state from '{PathOf(Global)}', previousSaveResult: 'success'", Assert.Single(Log.Exceptions).Message);
    }

    /// <summary>The power fails before the first farm is on the disk.</summary>
    [Fact]
    public void Nobody_misses_what_was_never_saved()
    {
        Assert.True(Start().Save());
        using var cut = new TempFolder();
        string folder = AppPaths.Data;
        foreach (string file in Directory.GetFiles(folder, "device.json")) File.Copy(file, cut["device.json"]);
        AppPaths.Data = cut.Path;
        GameState state = Start();
        state.FinishSaving();
        AppPaths.Data = folder;
        Assert.Equal((true, false), (state.IsFirstSession, state.IsLastSaveLost));
    }

    [Fact]
    public void Old_documents_are_kept_before_each_step_of_their_migration()
    {
        File.WriteAllText(PathOf(Global), """<root client="34002001" version="17"/>""");
        Start();
        Assert.Equal(["34002001.save.xml"], Directory.GetFiles(PathOf("Upgrades")).Select(Path.GetFileName));
        Assert.Equal(Enumerable.Range(17, 8).Select(step => $"00{step}.save.xml"), Directory.GetFiles(PathOf("Migrations")).Select(Path.GetFileName).Order());
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("<active_test name='other' value='free_hard'/><active_test name='quad_balance' value='free_upgrades_easy'/>", true)]
    [InlineData("<active_test name='quad_balance' value='control'/><active_test name='free_upgrades' value='free_upgrades_test'/>", false)]
    public void The_first_known_test_tells_whether_upgrades_were_free(string tests, bool expected) =>
        Assert.Equal(expected, CommonMigrator.IsFreeCohort(Parse($"<root><ab_tests>{tests}</ab_tests></root>")));

    private static string Document(IEnumerable<string> elements) =>
        $"""<root client="{FarmContext.Version.ClientUniqueVer}" version="25" changed_externally="false">{string.Concat(elements)}</root>""";

    private static string Soft => Read(Global)["balance"]!.GetAttribute("soft");

    private static void Put(string name, string content, int soft)
    {
        if (content != "gone") File.WriteAllText(PathOf(name), Content(content, soft));
    }

    private static string Content(string content, int soft)
    {
        string good = Document([$"""<balance soft="{soft}" />"""]);
        return content switch
        {
            "good" => good,
            "half" => good[..(good.Length / 2)],
            "no root" => "<other/>",
            _ => "",
        };
    }

    private static XmlElement Parse(string xml) => XmlUtils.TextToXmlDocument(xml).Document!.DocumentElement!;

    private static XmlElement Read(string name)
    {
        GameState.SafeInstance?.FinishSaving();
        return XmlUtils.LoadXmlDocumentFromSave(name, true, 0).Document!.DocumentElement!;
    }
}
