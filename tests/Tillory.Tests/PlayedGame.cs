using System.Runtime.CompilerServices;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using QN.Core.ConfigSerializer;
using QN.Utils.Xml;

namespace Tillory.Tests;

/// <summary>The real game with its built content, played as a player would, without a window.</summary>
public class PlayedGame : IDisposable
{
    /// <summary>No road of wins is open on that day, so the menu tells of none in the middle of a test.</summary>
    private static readonly DateTimeOffset Day = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

    private Headless? _game;

    /// <summary>Attributes of the saved progress of a player who has won the last level of the last farm.</summary>
    public static string Won
    {
        get
        {
            string farms = File.ReadAllText(Path.Combine(ContentFolder(), "..", "..", "assets", "configs", "Main", "FarmsConfig.xml"));
            return $"""farm="{Regex.Matches(farms, "<farm name=\"(.+?)\"")[^1].Groups[1].Value}" level="49" last_level_won="true" """;
        }
    }

    /// <summary>All that the built game is made of, without the gallery.</summary>
    public static IEnumerable<Template> Templates => Directory.GetFiles(ContentFolder(), "*.bundle").Select(static file => Path.GetFileNameWithoutExtension(file))
        .Where(static bundle => !bundle.StartsWith("gallery")).Select(Assets.LoadBundle).OfType<Bundle>()
        .SelectMany(static bundle => bundle.NamesOf(AssetKind.Template).Select(name => bundle.Load<Template>(name)!));

    public string Data { get; } = Directory.CreateTempSubdirectory("tillory").FullName;
    public List<string> Errors { get; } = [];

    /// <summary>Real milliseconds from one frame to the next while the player waits. Servers need some, or they seem to be silent.</summary>
    public int Pace { get; init; }

    public Headless Game => _game!;
    public GameState State => GameState.Instance;
    public WindowManager Windows => FarmContext.Instance.WindowManager;

    public virtual void Dispose()
    {
        _game?.Dispose();
        Directory.Delete(Data, true);
    }

    internal static string ContentFolder([CallerFilePath] string file = "") => Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "build", "content");

    /// <summary>Opens the game, after closing it if it was open.</summary>
    public void Start(string? content = null)
    {
        _game?.Dispose();
        AppPaths.Data = Data;
        AppPaths.Content = content ?? ContentFolder();
        ProjectContextResolver.Register<FarmContext>();
        _game = new Headless(AppPaths.Content) { WaitsForDisk = true };
        GoTo(Day);
        // What fails once fails each time.
        Chance.Game = new Chance(1);
        Chance.Looks = new Chance(1);
        Report.ErrorFound += Errors.Add;
        Report.ExceptionThrown += (exception, source) => Errors.Add($"{source}: {exception}");
        Open();
    }

    /// <summary>Gives a part of the configs what is written as the makers write it.</summary>
    public static T Configure<T>(T part, string written) where T : class, IParseableConfig
    {
        Assert.True(ConfigRecords.Parser.ParseConfig(part, XmlUtils.ParseXml(written).DocumentElement, 0));
        return part;
    }

    /// <summary>Writes a bundle as the content builder does when some words of its templates have changed.</summary>
    /// <param name="content">A folder of links to the built content.</param>
    public static void Change(string content, string bundle, string old, string now)
    {
        string path = Path.Combine(content, bundle + ".bundle"), table = Path.Combine(content, "bundles.xml");
        string hash;
        using (BundleFile before = BundleFile.Open(path))
        {
            hash = BundleFile.Write(path + ".new", bundle, before.Dependencies, [.. before.Entries.Select(entry => (entry.Kind, entry.Name,
                entry.Kind is AssetKind.Template or AssetKind.Record
                    ? Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(before.Read(entry)).Replace(old, now)) : before.Read(entry)))]);
        }
        File.Move(path + ".new", path, overwrite: true);
        XElement bundles = XElement.Load(table);
        XElement entry = bundles.Elements().Single(entry => (string?)entry.Attribute("name") == bundle);
        entry.SetAttributeValue("hash", hash);
        entry.SetAttributeValue("size", new FileInfo(path).Length);
        bundles.Save(table + ".new");
        File.Move(table + ".new", table, overwrite: true);
    }

    /// <summary>From now on it is that day.</summary>
    public static void GoTo(DateTimeOffset day) => Time.Calendar = new OtherDay(day - TimeProvider.System.GetUtcNow());

    /// <summary>Does what the program does first.</summary>
    protected virtual void Open() => Scenes.Load("EntryPoint");

    /// <summary>Lets the game go on until the player can press one of these.</summary>
    public void Until(params string[] names) =>
        Until(() => !FarmContext.Instance.LoadingService.IsActive && names.Any(static name => Scenes.FindAll(name).Count > 0), string.Join(" or ", names));

    /// <summary>Lets the game go on until something is the case.</summary>
    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        // Bundles come from the disk, which has a time of its own.
        for (long end = Environment.TickCount64 + 120_000; Environment.TickCount64 < end; Thread.Sleep(Pace))
        {
            Game.Step();
            if (condition()) return;
        }
        Assert.Fail($"It never came: {what}. {string.Join(", ", Scenes.List.Select(static scene => scene.Name))} {string.Join('\n', Errors)}");
    }

    /// <summary>Taps something as often as it takes until it is gone.</summary>
    public void PressAway(string name) => Until(() =>
    {
        if (Scenes.FindAll(name).Count == 0) return true;
        Press(name);
        return false;
    }, $"the end of {name}");

    public virtual void Press(string name)
    {
        Game.Tap(name);
        Game.Step(2);
    }

    public void PressKey(Key key)
    {
        Keys.Add(new KeyEvent(KeyAction.Press, key));
        Game.Step();
        Keys.Add(new KeyEvent(KeyAction.Release, key));
        Game.Step();
    }

    /// <summary>For what comes from the disk, which has a time of its own. Gives up after a while.</summary>
    public void WaitUntil(Func<bool> isThere)
    {
        for (int i = 0; i < 300 && !isThere(); i++, Thread.Sleep(10)) Wait(.1f);
    }

    public void Wait(float seconds) => Game.Step((int)(seconds * 60));

    private sealed class OtherDay(TimeSpan later) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + later;
    }
}
