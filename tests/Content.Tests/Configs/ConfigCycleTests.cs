/*
 * Drives a ConfigsLoader through its three sources: packs zipped into the Served folder, saved
 * copies in AppPaths.Data and texts embedded through a resource bundle. A test usually embeds
 * texts, creates a loader, serves packs, downloads them and reads the result with GetLatest. A
 * further loader from CreateLoader plays a restart, as it shares the disk with the first one but
 * none of its memory. The constructor clears the data folder first, because saved copies there
 * would otherwise leak from one test into the next.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Text;
using System.Xml;
using System.Xml.Schema;
using QN.Configs;
using QN.Configs.Exceptions;

namespace Tillory.Tests.Configs;

/// <summary>
/// Configs come from a real server, from saved copies and from what the game came with; whatever goes wrong, the best there is stays in force.
/// </summary>
public class ConfigCycleTests : ServerTest
{
    private const string BaseSchema = """<xs:schema xmlns:xs="http://www.w3.org/2001/XMLSchema"><xs:simpleType name="price"><xs:restriction base="xs:int"><xs:minInclusive value="0"/></xs:restriction></xs:simpleType></xs:schema>""";

    /// <summary>
    /// Refers to the type "price" without defining it, so it compiles only together with
    /// BaseSchema, which allows whole numbers from 0 up.
    /// </summary>
    private const string PriceSchema = """
        <xs:schema xmlns:xs="http://www.w3.org/2001/XMLSchema">
          <xs:element name="root"><xs:complexType><xs:attribute name="bread" type="price"/></xs:complexType></xs:element>
        </xs:schema>
        """;

    private int _updates;
    /// <summary>
    /// The loader's naming callback reads this field on each call, so a test can make an already
    /// created loader fail and then recover.
    /// </summary>
    private Func<Pack, string> _nameOf = static pack => pack.ToString();

    public ConfigCycleTests()
    {
        // The trailing star also catches the .xml.tmp and .xml.bac files that saving and backups
        // leave beside the copies.
        foreach (string file in Directory.GetFiles(AppPaths.Data, "*.xml*")) File.Delete(file);
        EventManager.Subscribe<Configs_Updated>(this, _ => _updates++);
    }

    private enum Pack
    {
        Prices,
        Texts,
    }

    [Fact]
    public void New_packs_arrive_unchanged_ones_cost_nothing_and_after_a_restart_the_saved_copies_serve()
    {
        Embed(("Configs/Prices/PriceConfig", Price(1)));
        ConfigsLoader<Pack> loader = CreateLoader();
        // Only the embedded text exists so far, so it is returned but reported as outdated.
        Assert.Equal(1, loader.GetOutdatable<PriceConfig>(out bool isOutdated)!.Bread);
        Assert.True(isOutdated);

        // The folder inside the archive does not matter, and "_hard" names a variant. The hidden
        // file, the config registered for the other pack and the text file must be passed over
        // without an exception.
        ServePack("prices", ("any/PriceConfig.xml", Price(5)), ("PriceConfig_hard.xml", Price(9)),
            (".hidden.xml", "?"), ("WordConfig.xml", "<root/>"), ("notes.txt", "?"));
        Download(loader);
        Assert.Equal((5, 9, 1),
            (loader.GetLatest<PriceConfig>()!.Bread, loader.GetLatest<PriceConfig>("hard")!.Bread, loader.GetEmbedded<PriceConfig>()!.Bread));
        Assert.False(loader.HasConfigInSave<WordConfig>());
        PriceConfig known = loader.GetLatest<PriceConfig>()!;

        Download(loader);
        // The second request is answered with 304, so the archive is not sent again.
        Assert.Equal([200, 304], Server.Answers.Where(answer => answer.Path == "prices.zip").Select(answer => answer.Status));
        // The same object, not an equal one: an unchanged pack must not cause its configs to be
        // read anew.
        Assert.Same(known, loader.GetLatest<PriceConfig>());
        // The event comes once for each finished download, including the one that brought nothing
        // new.
        Assert.Equal(2, _updates);

        ConfigsLoader<Pack> restarted = CreateLoader();
        // This loader has not downloaded anything, so 9 can only come from the saved copy, and a
        // saved copy does not count as outdated.
        Assert.Equal(9, restarted.GetOutdatable<PriceConfig>(out isOutdated, "hard")!.Bread);
        Assert.False(isOutdated);
        Assert.Empty(Log.Exceptions);
    }

    /// <summary>
    /// These names select the cases of the switch below. A name without a case would break nothing,
    /// "two" would get in and the test would fail.
    /// </summary>
    public static TheoryData<string> BadPacks => ["error", "cut", "no archive", "schema", "no xml", "damaged entry", "refused", "a few kilobytes that unpack to too much"];

    [Theory]
    [MemberData(nameof(BadPacks))]
    public void One_bad_pack_leaves_everything_as_it_was_and_the_next_download_works(string fault)
    {
        Embed(("ConfigSchemas/BaseSchema", BaseSchema), ("ConfigSchemas/PriceConfig", PriceSchema));
        ConfigsLoader<Pack> loader = CreateLoader();
        ServePack("prices", ("PriceConfig.xml", Price(1)));
        ServePack("texts", ("WordConfig.xml", """<root word="one"/>"""));
        Download(loader);

        // This pack is good, yet it must stay out while the other is bad: the packs of one
        // download come into force together or not at all.
        ServePack("texts", ("WordConfig.xml", """<root word="two"/>"""));
        switch (fault)
        {
            case "error": Server.Break("prices.zip", new Fault.Status(500)); break;
            case "cut":
                ServePack("prices", ("PriceConfig.xml", Price(2)));
                Server.Break("prices.zip", new Fault.Cut(30));
                break;
            case "no archive": Server.Break("prices.zip", new Fault.Instead("<html>Please log in</html>"u8.ToArray())); break;
            case "schema": ServePack("prices", ("PriceConfig.xml", Price(-4))); break;
            case "no xml": ServePack("prices", ("PriceConfig.xml", "<root bread='1'")); break;
            case "damaged entry":
                // Stored without compression, so that the digit can be found and altered in the
                // raw bytes.
                ServePack("prices", CompressionLevel.NoCompression, ("PriceConfig.xml", Price(2)));
                byte[] archive = File.ReadAllBytes(Served["prices.zip"]);
                // Turns bread="2" into bread="7". The document stays well formed and fits the
                // schema, so only the checksum of the entry can give the change away.
                archive[archive.AsSpan().IndexOf("\"2\""u8) + 1] = (byte)'7';
                File.WriteAllBytes(Served["prices.zip"], archive);
                break;
            // Adds 33 MiB of spaces, that is 34,603,008 of them, which compress to very little.
            // Blanks after the root element are valid XML, so the unpacked size is the only thing
            // wrong here.
            case "a few kilobytes that unpack to too much": ServePack("prices", ("PriceConfig.xml", Price(2) + new string(' ', 33 << 20))); break;
            // PriceConfig.Load returns false for 666, so the config itself turns down a document
            // that passes the schema.
            case "refused": ServePack("prices", ("PriceConfig.xml", "<root bread='666'/>")); break;
        }
        Download(loader);
        Assert.Equal((1, "one"), Read(loader));
        // A new loader reads from disk, which shows that the saved copies were spared as well as
        // the loaded configs.
        Assert.Equal((1, "one"), Read(CreateLoader()));

        Server.Mend("prices.zip");
        ServePack("prices", ("PriceConfig.xml", Price(3)));
        Download(loader);
        // The texts pack has not changed since the failed round, yet "two" must arrive now. A
        // loader that had noted that pack as received would get a 304 and stay at "one".
        Assert.Equal((3, "two"), Read(loader));

        static (int, string) Read(ConfigsLoader<Pack> from) => (from.GetLatest<PriceConfig>()!.Bread, from.GetLatest<WordConfig>()!.Word);
    }

    /// <summary>
    /// A folder stands where a file should go. With the first name writing the temporary copy
    /// fails, with the second putting it in its final place does.
    /// </summary>
    [Theory]
    [InlineData("WordConfig.xml.tmp")]
    [InlineData("WordConfig.xml")]
    public void New_copies_that_cannot_all_be_saved_leave_the_old_ones(string blocked)
    {
        ConfigsLoader<Pack> loader = CreateLoader();
        ServePack("prices", ("PriceConfig.xml", Price(1)), ("PriceConfig_hard.xml", Price(1)));
        Download(loader);

        string path = Path.Combine(AppPaths.Data, blocked);
        Directory.CreateDirectory(path);
        ServePack("texts", ("WordConfig.xml", "<root/>"));
        // Two rounds, so that the second one also proves that the first failure left nothing
        // behind to trip over.
        for (int bread = 2; bread <= 3; bread++)
        {
            ServePack("prices", ("PriceConfig.xml", Price(bread)), ("PriceConfig_hard.xml", Price(bread)), ("PriceConfig_new.xml", Price(bread)));
            Download(loader);
        }
        // Lists files only, so the blocking folder, which may itself end in .tmp, does not count.
        Assert.Empty(Directory.GetFiles(AppPaths.Data, "*.tmp"));
        Directory.Delete(path);
        // One exception for each failed round; Download has meanwhile asserted that the promise
        // resolves even so.
        Assert.Equal(2, Log.Exceptions.Count(static error => error is ConfigPackProcessException));
        ConfigsLoader<Pack> restarted = CreateLoader();
        // The old variants keep 1, and "new", which had no earlier copy, must not exist at all.
        Assert.Equal([1, 1, null], new[] { "", "hard", "new" }.Select(variant => restarted.GetLatest<PriceConfig>(variant)?.Bread));
    }

    [Fact]
    public void Only_what_has_changed_is_written()
    {
        ServePack("prices", ("PriceConfig.xml", Price(1)), ("PriceConfig_hard.xml", Price(1)));
        Download(CreateLoader());
        string[] files = [.. new[] { "PriceConfig.xml", "PriceConfig_hard.xml", "configs.xml" }.Select(static name => Path.Combine(AppPaths.Data, name))];
        DateTime longAgo = new(2020, 1, 1);
        // An old date on the files makes any later write visible, however quickly the test runs.
        foreach (string file in files) File.SetLastWriteTime(file, longAgo);
        // A fresh loader has only the disk to tell it what is known, and even then no file may be
        // rewritten.
        Download(CreateLoader());
        Assert.All(files, file => Assert.Equal(longAgo, File.GetLastWriteTime(file)));

        ServePack("prices", ("PriceConfig.xml", Price(1)), ("PriceConfig_hard.xml", Price(2)));
        Download(CreateLoader());
        // Only the hard variant has new content, so its copy and the list in configs.xml are
        // written while PriceConfig.xml keeps its date.
        Assert.Equal([true, false, false], files.Select(file => File.GetLastWriteTime(file) == longAgo));
        Assert.Equal(2, CreateLoader().GetLatest<PriceConfig>("hard")!.Bread);
    }

    [Fact]
    public async Task Nobody_waits_for_a_copy_or_harms_one_while_a_slow_disk_takes_others()
    {
        // Windows has no such pipes: whoever writes into one waits until somebody reads.
        if (OperatingSystem.IsWindows()) return;
        ServePack("prices", ("PriceConfig.xml", Price(1)), ("PriceConfig_hard.xml", Price(1)));
        ConfigsLoader<Pack> loader = CreateLoader();
        Download(loader);
        // Spoils a saved copy just before its replacement arrives, so that a read during the save
        // comes upon a damaged file.
        File.WriteAllText(Path.Combine(AppPaths.Data, "PriceConfig_hard.xml"), "damaged");
        string slow = Path.Combine(AppPaths.Data, "PriceConfig_new.xml.tmp");
        // A named pipe at the temporary path of the third copy makes the save hang there until a
        // reader opens it.
        using (Process pipe = Process.Start("mkfifo", slow)) pipe.WaitForExit();
        ServePack("prices", ("PriceConfig.xml", Price(2)), ("PriceConfig_hard.xml", Price(2)), ("PriceConfig_new.xml", Price(2)));
        Promise done = loader.DownloadNewestConfigs();
        // Once this file exists, the save has got as far as the hard variant and has the pipe
        // still ahead of it.
        StepUntil(() => File.Exists(Path.Combine(AppPaths.Data, "PriceConfig_hard.xml.tmp")), 0.5f);
        // Opens the pipe after a second of real time, which lets the hanging writer go on. The
        // checks that follow are meant to run before that.
        Task<FileStream> reader = Task.Run(async () =>
        {
            await Task.Delay(1000);
            return File.OpenRead(slow);
        });
        loader.ClearSavedConfigs();
        // Reading must not wait for the hanging save: the old price is still in force, and the
        // damaged variant yields null.
        Assert.Equal(1, loader.GetLatest<PriceConfig>()!.Bread);
        Assert.Null(loader.GetLatest<PriceConfig>("hard"));
        StepUntil(() => !done.IsPending, 0.5f);
        // The read that met the damaged copy must not have cost the variant its replacement, so
        // both prices are 2 in the end.
        Assert.Equal((2, 2), (loader.GetLatest<PriceConfig>()!.Bread, loader.GetLatest<PriceConfig>("hard")!.Bread));
        (await reader).Dispose();
    }

    [Fact]
    public void A_schema_that_cannot_be_used_checks_nothing_and_an_error_on_the_worker_costs_one_download()
    {
        // No schema defines the type "unknown", so this one cannot be compiled. It is logged once
        // and then ignored, which is why the price of -1 gets in.
        Embed(("ConfigSchemas/BaseSchema", BaseSchema), ("ConfigSchemas/PriceConfig", PriceSchema.Replace("\"price\"", "\"unknown\"")));
        ConfigsLoader<Pack> loader = CreateLoader();
        ServePack("prices", ("PriceConfig.xml", Price(-1)));
        Download(loader);
        Assert.Equal(-1, loader.GetLatest<PriceConfig>()!.Bread);
        Assert.IsType<XmlSchemaException>(Assert.Single(Log.Exceptions), exactMatch: false);

        ServePack("prices", ("PriceConfig.xml", Price(2)));
        // Makes the second download fail after the server has already answered it.
        _nameOf = static _ => throw new FormatException();
        Download(loader);
        _nameOf = static pack => pack.ToString();
        Download(loader);
        // The third answer is a full 200 and not a 304, so the failed download was not remembered
        // as received.
        Assert.Equal([200, 200, 200], Server.Answers.Where(answer => answer.Path == "prices.zip").Select(answer => answer.Status));
        Assert.Equal(2, CreateLoader().GetLatest<PriceConfig>()!.Bread);
    }

    [Fact]
    public void Whoever_reads_while_new_copies_are_saved_harms_none()
    {
        // Two hundred files make the save long enough for the reads below to overlap with it.
        string[] variants = [.. Enumerable.Range(0, 200).Select(static i => $"{i}")];
        ConfigsLoader<Pack> loader = CreateLoader();
        for (int bread = 1; bread <= 3; bread++)
        {
            ServePack("prices", [.. variants.Select(variant => ($"PriceConfig_{variant}.xml", Price(bread)))]);
            Promise done = loader.DownloadNewestConfigs();
            // The condition does the work itself: between steps it clears the loader and reads
            // each variant again while the copies are being replaced.
            StepUntil(() =>
            {
                loader.ClearSavedConfigs();
                foreach (string variant in variants) loader.GetLatest<PriceConfig>(variant);
                return !done.IsPending;
            }, 0.5f);
        }
        ConfigsLoader<Pack> restarted = CreateLoader();
        // A copy that a reader had mistaken for damaged and removed in the middle of the save
        // would show up here as null.
        Assert.All(variants, variant => Assert.Equal(3, restarted.GetLatest<PriceConfig>(variant)?.Bread));
    }

    [Fact]
    public void A_damaged_saved_copy_gives_way_to_its_backup_and_then_to_what_the_game_came_with()
    {
        Embed(("Configs/Prices/PriceConfig", Price(1)));
        ConfigsLoader<Pack> loader = CreateLoader();
        ServePack("prices", ("PriceConfig.xml", Price(5)));
        Download(loader);
        string path = Path.Combine(AppPaths.Data, "PriceConfig.xml");

        File.Copy(path, path + ".bac");
        // Price(99) is a well-formed config, so parsing would accept it. The loader has to notice
        // that the content is not what it saved, and turn to the backup with 5.
        File.WriteAllText(path, Price(99));
        Assert.Equal(5, CreateLoader().GetLatest<PriceConfig>()!.Bread);
        // Written again, because the loader above may have put the backup in place of the bad
        // copy.
        File.WriteAllText(path, Price(99));
        File.Delete(path + ".bac");
        ConfigsLoader<Pack> restarted = CreateLoader();
        Assert.Equal(1, restarted.GetLatest<PriceConfig>()!.Bread);
        // Without a backup the bad copy is deleted and no longer reported as saved, and the
        // embedded price of 1 takes over.
        Assert.False(restarted.HasConfigInSave<PriceConfig>());
        Assert.False(File.Exists(path));

        // A loader for a different game version drops what was saved. The copy was already gone,
        // so the missing configs.xml is the telling sign.
        Assert.False(CreateLoader(version: new VersionInfo(0, 36, 0, 0)).HasConfigInSave<PriceConfig>());
        Assert.False(File.Exists(Path.Combine(AppPaths.Data, "configs.xml")));
    }

    [Fact]
    public void Downloads_are_shared_spaced_and_off_where_there_is_nothing_to_download_from()
    {
        ConfigsLoader<Pack> loader = CreateLoader(TimeSpan.FromMinutes(5));
        Promise first = loader.DownloadNewestConfigs();
        // While a download runs, a second call gets the same promise instead of starting another.
        Assert.Same(first, loader.DownloadNewestConfigs());
        Assert.False(loader.CanStartDownloadNewConfigs);
        StepUntil(() => !first.IsPending, 0.5f);
        // Five minutes have not passed, so the call is resolved at once and sends nothing: the two
        // answers are those for the two packs of the first download.
        Assert.Equal(PromiseState.Resolved, loader.DownloadNewestConfigs().State);
        Assert.Equal(2, Server.Answers.Count);
        loader.ResetLastLoadTime();
        Assert.True(loader.CanStartDownloadNewConfigs);

        ConfigsLoader<Pack> off = CreateLoader(enabled: false);
        Assert.Equal(PromiseState.Resolved, off.DownloadNewestConfigs().State);
        Embed(("Configs/Prices/PriceConfig", Price(1)));
        // With downloading switched off nothing newer can come, so the embedded config does not
        // count as outdated.
        Assert.NotNull(off.GetOutdatable<PriceConfig>(out bool isOutdated));
        Assert.False(isOutdated);
        Assert.Equal(2, Server.Answers.Count);
    }

    [Fact]
    public void A_preprocessor_changes_a_document_before_it_is_read_and_a_fault_in_it_costs_only_the_call()
    {
        Embed(("Configs/Prices/PriceConfig", Price(1)), ("Configs/Prices/PriceConfig_hard", Price(2)));
        ConfigsLoader<Pack> loader = CreateLoader();
        // Changes the parsed XML before the config's Load sees it, so the embedded price of 1 is
        // read as 7. For the hard variant it throws, which must end in null and one logged
        // exception.
        loader.SetConfigPreprocessor((root, name, variant) =>
        {
            if (variant == "hard") throw new InvalidOperationException(name);
            ((XmlElement)root).SetAttribute("bread", "7");
            return false;
        });
        Assert.Equal(7, loader.GetLatest<PriceConfig>()!.Bread);
        Assert.Null(loader.GetLatest<PriceConfig>("hard"));
        Assert.Equal("Failed to parse config: 'PriceConfig_hard.xml'", Assert.IsType<ConfigParseException>(Assert.Single(Log.Exceptions)).Message);
        Assert.Null(loader.GetLatest<PriceConfig>("none"));
    }

    /// <summary>
    /// The first underscore parts the class from the variant, so "Defs_A_B.xml" gives "Defs" and
    /// "A_B", and nothing after it means the empty variant. A second dot, a missing extension or
    /// one in capitals is refused, with one log record and two empty results.
    /// </summary>
    [Theory]
    [InlineData("Defs_A_B.xml", true, "Defs", "A_B")]
    [InlineData("Defs_.xml", true, "Defs", "")]
    [InlineData("Defs.xml", true, "Defs", "")]
    [InlineData("a.b.xml", false, "", "")]
    [InlineData("Defs", false, "", "")]
    [InlineData("Defs.XML", false, "", "")]
    public void File_names_tell_the_class_and_the_variant(string fileName, bool isGood, string name, string variant)
    {
        Assert.Equal(isGood, ConfigsUtils<Pack>.TryParseConfigFileName(fileName, out string foundName, out string foundVariant));
        Assert.Equal((name, variant), (foundName, foundVariant));
        Assert.Equal(isGood ? 0 : 1, Log.Records.Count(record => record.Text == $"Can't parse config file name '{fileName}'"));
    }

    private static string Price(int bread) => $"<root bread=\"{bread}\"/>";

    /// <summary>Makes these the texts that the game comes with.</summary>
    private void Embed(params (string Path, string Text)[] resources)
    {
        // An earlier bundle has to go first, since the new one takes over both its name and its
        // file.
        Assets.Loaded("resources")?.Unload(false);
        string file = Served["resources.bundle"];
        BundleFile.Write(file, "resources", [],
            [.. resources.Select(static resource => (AssetKind.Text, resource.Path, Encoding.UTF8.GetBytes(resource.Text)))]);
        Assets.LoadFile(file);
    }

    private void ServePack(string name, params (string Path, string Text)[] entries) => ServePack(name, CompressionLevel.Optimal, entries);

    /// <summary>
    /// Overwrites an archive of the same name, so calling it again is how a test publishes a new
    /// state of the pack.
    /// </summary>
    private void ServePack(string name, CompressionLevel compression, params (string Path, string Text)[] entries)
    {
        using ZipArchive archive = new(File.Create(Served[name + ".zip"]), ZipArchiveMode.Create);
        foreach ((string path, string text) in entries)
        {
            // The encoding puts a byte order mark before the text, so the loader has to cope with
            // one. The writer is closed at the end of each round, as a zip being created allows
            // just one open entry at a time.
            using var writer = new StreamWriter(archive.CreateEntry(path, compression).Open(), new UTF8Encoding(true));
            writer.Write(text);
        }
    }

    /// <summary>
    /// Expects the promise to resolve even when a pack was bad; what went wrong is found in the log
    /// and in the configs that stay in force.
    /// </summary>
    private static void Download(ConfigsLoader<Pack> loader)
    {
        Promise done = loader.DownloadNewestConfigs();
        StepUntil(() => !done.IsPending, 0.5f);
        Assert.Equal(PromiseState.Resolved, done.State);
    }

    /// <summary>
    /// The default period is zero, so that tests can download repeatedly without waiting in
    /// between.
    /// </summary>
    private ConfigsLoader<Pack> CreateLoader(TimeSpan period = default, bool enabled = true, VersionInfo? version = null)
    {
        var settings = new ConfigsSettings<Pack>(enabled, false, true, false, "configs.xml", [Pack.Prices, Pack.Texts], true, period);
        settings.RegisterConfig<PriceConfig>(Pack.Prices);
        settings.RegisterConfig<WordConfig>(Pack.Texts);
        // Pack.Prices is requested as prices.zip, the file that ServePack writes for "prices".
        var utils = new ConfigsUtils<Pack>(settings, EqualityComparer<Pack>.Default, pack => _nameOf(pack), static text => Enum.Parse<Pack>(text),
            static pack => pack.ToString().ToLowerInvariant() + ".zip", "");
        var cdn = new CdnRequest(new CdnUtility<int>(new CdnSettings<int>(new Dictionary<int, string[]> { [0] = [Server.Address] }, 0,
            false, static (_, mode) => mode, static mode => $"{mode}")), Requests);
        var logger = new ConsoleLogger();
        return new ConfigsLoader<Pack>(version ?? TestProject.Version, EngineContext.Instance, settings,
            utils, new CdnConfigPackLoader<Pack>(settings, utils, cdn, null, true),
            new CustomXmlParser(new ReflectionCache(logger), logger));
    }

    private sealed class PriceConfig : IConfig
    {
        public int Bread { get; private set; }

        public bool Load(XmlNode root)
        {
            // A missing attribute gives 0, so a price of 0 does not prove that one was read.
            Bread = root.GetAttrValue("bread", 0);
            return Bread != 666;
        }
    }

    private sealed class WordConfig : IConfig
    {
        public string Word { get; private set; } = "";

        public bool Load(XmlNode root)
        {
            Word = root.GetAttrValue("word", "");
            return true;
        }
    }
}
