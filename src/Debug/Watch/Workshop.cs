using System.Xml.Linq;

namespace Tillory.Debug;

/// <summary>
/// What <c>./play --watch</c> adds to the open game: content that was built anew is seen at once, and what is wrong with a change is told above the game.
/// </summary>
/// <param name="folder">Where ./play puts what it has to tell, and the game where it is.</param>
/// <param name="remake">Shows everything anew after these bundles have changed.</param>
public sealed class Workshop(string folder, Func<IReadOnlyCollection<string>, Task> remake) : Component, IUpdate, IDrawGui
{
    private const double Interval = .1;
    private const int MostFaults = 8;
    private const float Letter = 9.6f;

    private static readonly GuiStyle Look = new() { FontSize = 22, Background = new Color(.45f, .1f, .08f, .94f), Border = new Border(16, 10, 16, 10) };

    private Dictionary<string, string> _hashes = ReadHashes();
    private DateTime _built = File.GetLastWriteTimeUtc(Table);
    private string _faults = "";
    private double _next;
    private bool _isBusy;

    /// <summary>The content builder writes it last.</summary>
    private static string Table => Path.Combine(AppPaths.Content, "bundles.xml");

    public void Update()
    {
        if (Time.Real < _next) return;
        _next = Time.Real + Interval;
        // Whoever has started the game in this way has ended it.
        if (!Directory.Exists(folder)) App.Quit();
        _faults = ReadFaults();
        if (_isBusy || File.GetLastWriteTimeUtc(Table) is var built && built == _built) return;
        _built = built;
        Renew().Forget(this);
    }

    void IDrawGui.DrawGui()
    {
        if (_faults.Length == 0) return;
        string[] lines = _faults.Split('\n');
        string shown = lines.Length > MostFaults ? string.Join('\n', lines.Take(MostFaults).Append($"... and {lines.Length - MostFaults} more")) : _faults;
        int height = shown.Split('\n').Sum(static line => 1 + (int)(line.Length * Letter / Screen.Size.X));
        Gui.Label(new Rect(0, 0, Screen.Size.X, height * 28 + 20), shown, Look);
    }

    private static Dictionary<string, string> ReadHashes() =>
        XElement.Load(Table).Elements().ToDictionary(static bundle => (string)bundle.Attribute("name")!, static bundle => (string)bundle.Attribute("hash")!);

    private string ReadFaults() => string.Join('\n', new[] { "code", "content" }
        .Select(kind => Path.Combine(folder, kind + ".faults")).Where(File.Exists).Select(File.ReadAllText)).Trim();

    private async Task Renew()
    {
        _isBusy = true;
        try
        {
            Dictionary<string, string> before = _hashes;
            _hashes = ReadHashes();
            string[] changed = [.. _hashes.Except(before).Select(static bundle => bundle.Key)];
            if (changed.Length == 0) return;
            Assets.Renew();
            await remake(changed);
        }
        finally
        {
            _isBusy = false;
        }
    }
}
