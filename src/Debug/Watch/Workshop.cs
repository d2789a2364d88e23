using System.Diagnostics;
using System.Reflection;
using System.Xml.Linq;

namespace Tillory.Debug;

/// <summary>
/// What <c>./play --watch</c> adds to the open game: a change of content or code is seen at once, and what is wrong with it is told above the game.
/// </summary>
/// <param name="folder">Where ./play puts what it has to tell, and the game where it is.</param>
/// <param name="remake">Shows everything anew after a change of code or of these bundles. Told true, it makes the scene anew in any case.</param>
public sealed class Workshop(string folder, Func<IReadOnlyCollection<string>, bool, Task> remake) : Component, IUpdate, IDrawGui
{
    private const double Interval = .1;
    private const int MostFaults = 8;
    private const float Letter = 9.6f;

    /// <summary>What stays over all scenes comes from this bundle when the game starts: talks, lessons and the loading screen.</summary>
    private const string Lasting = "scene_start";

    private static readonly GuiStyle Look = new() { FontSize = 22, Background = new Color(.45f, .1f, .08f, .94f), Border = new Border(16, 10, 16, 10) };

    private static volatile bool _isCodeNew, _isStartNeeded;

    /// <summary>Its components have new fields, which are still empty.</summary>
    private static bool _isSceneOld;

    /// <summary>What went wrong since the last change, each thing once.</summary>
    private readonly List<string> _errors = [];

    private Dictionary<string, string> _hashes = ReadHashes();
    private DateTime _built = File.GetLastWriteTimeUtc(Table);
    private double _next;
    private bool _isBusy;

    /// <summary>What stands above the game, one thing a line.</summary>
    internal string Faults { get; private set; } = "";

    /// <summary>The content builder writes it last.</summary>
    private static string Table => Path.Combine(AppPaths.Content, "bundles.xml");

    public void Update()
    {
        if (Time.Real < _next) return;
        _next = Time.Real + Interval;
        // Whoever has started the game in this way has ended it.
        if (!Directory.Exists(folder)) App.Quit();
        Faults = ReadFaults();
        DateTime built = File.GetLastWriteTimeUtc(Table);
        if (_isBusy || built == _built && !_isCodeNew) return;
        _errors.Clear();
        _built = built;
        Renew().Forget(this);
    }

    void IDrawGui.DrawGui()
    {
        if (Faults.Length == 0) return;
        string[] lines = Faults.Split('\n');
        string shown = lines.Length > MostFaults ? string.Join('\n', lines.Take(MostFaults).Append($"... and {lines.Length - MostFaults} more")) : Faults;
        int height = shown.Split('\n').Sum(static line => 1 + (int)(line.Length * Letter / Screen.Size.X));
        Gui.Label(new Rect(0, 0, Screen.Size.X, height * 28 + 20), shown, Look);
    }

    /// <summary>The runtime calls it, on any thread, when code was changed in the running game.</summary>
    internal static void UpdateApplication(Type[]? changed)
    {
        foreach (Type type in changed ?? [])
        {
            FieldInfo[] fields = NewFields.Of(type);
            if (fields.Length == 0) continue;
            if (LivesOn(type) || Array.Exists(fields, static field => field.IsStatic)) _isStartNeeded = true;
            else if (!type.IsAssignableTo(typeof(BaseWindow))) _isSceneOld = true;
        }
        _isCodeNew = true;
    }

    protected override void OnCreated() => EngineConsole.Written += OnWritten;

    protected override void OnDestroyed() => EngineConsole.Written -= OnWritten;

    /// <summary>An exception is told as a fault of the line that it came from.</summary>
    private static string Describe(ConsoleRecord record)
    {
        string text = record.Text.Split('\n')[0].Trim();
        StackFrame? place = record.Exception == null
            ? null : Array.Find(new StackTrace(record.Exception, fNeedFileInfo: true).GetFrames(), static frame => frame.GetFileName() != null);
        if (place != null) return $"{Path.GetRelativePath(Environment.CurrentDirectory, place.GetFileName()!)}({place.GetFileLineNumber()}): {text}";
        // Of code that was changed in the running game nobody knows the lines.
        return record.Exception?.TargetSite is { } method ? $"{method.DeclaringType?.Name}.{method.Name}: {text}" : text;
    }

    /// <summary>No scene makes it anew: the player's state, a service, or a component of which there is one.</summary>
    private static bool LivesOn(Type type) =>
        !type.IsAssignableTo(typeof(Component)) || type.BaseType is { IsGenericType: true } parent && parent.GetGenericArguments().Contains(type);

    private static Dictionary<string, string> ReadHashes() =>
        XElement.Load(Table).Elements().ToDictionary(static bundle => (string)bundle.Attribute("name")!, static bundle => (string)bundle.Attribute("hash")!);

    private string ReadFaults() => string.Join('\n', new[] { "code", "content" }
        .Select(kind => Path.Combine(folder, kind + ".faults")).Where(File.Exists).Select(File.ReadAllText).Concat(_errors)).Trim();

    private void OnWritten(ConsoleRecord record)
    {
        if (record.Kind is ConsoleKind.Log or ConsoleKind.Warning) return;
        string error = Describe(record);
        MainThread.Post(() =>
        {
            if (!_errors.Contains(error)) _errors.Add(error);
        });
    }

    private async Task Renew()
    {
        _isBusy = true;
        try
        {
            Dictionary<string, string> before = _hashes;
            _hashes = ReadHashes();
            string[] changed = [.. _hashes.Except(before).Select(static bundle => bundle.Key)];
            if (changed.Length == 0 && !_isCodeNew) return;
            _isCodeNew = false;
            if (_isStartNeeded || changed.Contains(Lasting))
            {
                // ./play starts it again.
                File.WriteAllText(Path.Combine(folder, "again"), "");
                App.Quit();
                return;
            }
            if (changed.Length > 0) Assets.Renew();
            await remake(changed, Interlocked.Exchange(ref _isSceneOld, false));
        }
        finally
        {
            _isBusy = false;
        }
    }
}
