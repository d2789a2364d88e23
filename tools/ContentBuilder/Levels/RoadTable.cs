/*
 * Reads roads, levels, machines, gifts and settings from a text file and turns them into a
 * calendar of openings. The constructor sorts the lines: one that starts with a digit goes to
 * AddLevel, others go to Read by the word before their colon. The order of lines matters, as a
 * level belongs to the last road above it and takes the machines gathered since then. Faulty
 * levels and gifts are reported and left out, so ToConfig works with the rest. Save writes the
 * plans back into the same lines.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder.Levels;

/// <summary>
/// The roads as they are meant, and when they open: assets/levels/Roads.txt. They take turns. The game reads the calendar that is made of it.
/// </summary>
public sealed class RoadTable
{
    public const string FileName = "Roads.txt";

    /// <summary>Stands behind a machine that the next level explains. Those after it do not.</summary>
    private const string Explained = ":true";

    /// <summary>
    /// Words that must each occur at least once. Only "gift" adds up when repeated; for the others
    /// the last line counts.
    /// </summary>
    private static readonly string[] Settings = ["first", "days", "times", "farm", "unlock", "gift"];

    private readonly string _path;
    private readonly string[] _lines;
    private readonly Problems _problems;
    private readonly Dictionary<string, string> _settings = [];
    private readonly List<(string Text, int Line)> _gifts = [];
    private readonly List<Road> _roads = [];
    /// <summary>
    /// Levels read since the last "road:" line, faulty ones included.
    /// </summary>
    private int _levels;

    public RoadTable(string path, Problems problems)
    {
        _path = path;
        _problems = problems;
        _lines = File.ReadAllLines(path);
        string machines = "";
        // Indexes are given before blank lines and those with # are dropped, so index + 1 stays
        // the true line number.
        foreach ((int index, string line) in _lines.Index().Where(static line => line.Item.Length > 0 && line.Item[0] != '#'))
        {
            int colon = line.IndexOf(':');
            if (char.IsDigit(line[0]))
            {
                AddLevel(line, index + 1, machines);
                // Has to follow AddLevel: with "Oven:true" the next level gets "Oven:true" and the
                // ones after it "Oven".
                machines = machines.Replace(Explained, "", StringComparison.Ordinal);
            }
            else if (colon < 0) Tell(index + 1, "a line here is a level or begins with a word and a colon, such as \"machines:\"");
            else Read(line[..colon], line[(colon + 1)..].Trim(), index + 1, ref machines);
        }
        // Lines count from 1, so 0 points at none of them.
        foreach (string missing in Settings.Where(setting => !_settings.ContainsKey(setting))) Tell(0, $"a line \"{missing}: ...\" is missing");
    }

    public IReadOnlyList<Road> Roads => _roads;

    /// <summary>Names an opening of a road in the saved games of those who have walked it: a day is never used twice.</summary>
    public static string GetId(DateTime start) => $"road_{start:yyyy_MM_dd}";

    /// <summary>Keeps what was changed in the plans.</summary>
    public void Save()
    {
        // Line counts from 1 and the array from 0. Every other line goes back as it was read.
        foreach (LevelPlan plan in _roads.SelectMany(static road => road.Levels).Select(static level => level.Plan)) _lines[plan.Line - 1] = plan.ToString();
        File.WriteAllLines(_path, _lines);
    }

    /// <summary>The newest opening stands first: only the next one is announced.</summary>
    public ConfigFile ToConfig()
    {
        // Has no parent when the document takes it, so it is not copied and events added later
        // show up in the document.
        var calendar = new XElement("root");
        var config = new ConfigFile(_path, nameof(ConfigPack.Event), nameof(StrikeEventConfig),
            new XDocument(new XComment(" Made of assets/levels/Roads.txt, which says what each level is for. "), calendar));
        // The gifts are checked on their own: a gift that cannot be parsed still fills its setting
        // but is not in the list.
        if (_settings.Count < Settings.Length || _roads.Count == 0 || _gifts.Count == 0) return config;
        if (DateTime.TryParseExact(_settings["first"], "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime first)
            && int.TryParse(_settings["days"], out int days) && int.TryParse(_settings["times"], out int times))
        {
            // With 3 times, 7 days and 2 roads, road 0 is written first, starting 14 days after
            // the first day, then road 1 after 7 days, then road 0 on the first day. Roads and
            // gifts each go round by their own count.
            for (int i = times - 1; i >= 0; i--) calendar.Add(ToXml(_roads[i % _roads.Count], first.AddDays(i * days), days, _gifts[i % _gifts.Count]));
        }
        else
        {
            Tell(0, "write the first day like \"first: 2026-12-18\", and \"days\" and \"times\" as numbers");
        }
        new ShortForms(config, _problems).Expand();
        return config;
    }

    private void Read(string word, string text, int line, ref string machines)
    {
        switch (word)
        {
            // Two or three cells fit. Without the third, building is empty and the road gets null.
            case "road" when text.Split('|', StringSplitOptions.TrimEntries) is [var name, var guests, .. { Length: <= 1 } building]:
                _roads.Add(new Road(name, guests, building.FirstOrDefault(), line));
                machines = "";
                _levels = 0;
                break;
            case "road":
                Tell(line, "write a road's name and its guests, like \"road: Market | girl cowboy\"");
                break;
            case "machines":
                // Several such lines add up until the next road clears them.
                machines = $"{machines} {text}".Trim();
                break;
            case var _ when Settings.Contains(word):
                _settings[word] = text;
                if (word == "gift") AddGift(text, line);
                break;
            default:
                _problems.Unknown(_path, line, $"nobody knows \"{word}:\" here", word, [.. Settings, "road", "machines"]);
                break;
        }
    }

    private void AddGift(string text, int line)
    {
        try
        {
            // Parsed only as a test; ToXml parses the text again, so each opening gets an element
            // of its own.
            ToReward(text);
            _gifts.Add((text, line));
        }
        catch (XmlException)
        {
            Tell(line, "write a gift like \"gift: soft=\"300\" boosters=\"Shield:3 Zen:1\"\"");
        }
    }

    /// <summary>
    /// A faulty level still uses up its number. If level 2 of 3 is wrong, level 3 is still expected
    /// to be 3 and brings no second complaint.
    /// </summary>
    private void AddLevel(string text, int line, string machines)
    {
        if (_roads.Count == 0)
        {
            Tell(line, "this level belongs to no road: write \"road: NAME | GUESTS\" above it");
            return;
        }
        var plan = new LevelPlan(text, line);
        string[] faults = [.. plan.FindFaults(++_levels)];
        foreach (string fault in faults) Tell(line, fault);
        if (faults.Length == 0) _roads[^1].Levels.Add((plan, machines));
    }

    private static XElement ToReward(string gift) => XElement.Parse($"<reward {gift}/>");

    /// <summary>
    /// Each opening ends on the day the next one starts. Null attributes are left out by XElement,
    /// and Skip(1) drops the note that a plan puts before its level. The line numbers let a fault
    /// in the calendar be traced to the road or gift it came from.
    /// </summary>
    private XElement ToXml(Road road, DateTime start, int days, (string Text, int Line) gift)
    {
        XElement reward = ToReward(gift.Text);
        ConfigFile.SetLine(reward, gift.Line);
        var element = new XElement("event", new XAttribute("visitors", road.Guests),
            new XElement("common", new XAttribute("id", GetId(start)), new XAttribute("enabled", "true"),
                new XAttribute("start_time", $"{start:yyyy-MM-dd}"), new XAttribute("end_time", $"{start.AddDays(days):yyyy-MM-dd}"),
                new XAttribute("unlock_level", _settings["unlock"]), road.Building == null ? null : new XAttribute("custom_view_id", road.Building)),
            reward,
            new XElement("levels_info", new XAttribute("farm_name", _settings["farm"]), road.Levels.Select(static level =>
                new XElement("level", new XAttribute("upgrades", level.Machines), level.Plan.ToXml("level_info").Skip(1)))));
        ConfigFile.SetLine(element, road.Line);
        return element;
    }

    private void Tell(int line, string text) => _problems.Add(_path, line, text);
}
