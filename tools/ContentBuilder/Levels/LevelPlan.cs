using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tillory.ContentBuilder.Levels;

/// <summary>What a level is meant to be, written in one line. assets/README.md explains the columns.</summary>
/// <param name="line">Where it stands in its file, counted from 1.</param>
public sealed class LevelPlan(string text, int line)
{
    private const int LikesOfGuest = 4;
    private const string Seconds = @"(?=[0-9.]*[1-9])[0-9]+(\.[0-9]+)?", Dish = @"\w+( *\+ *\w+)*";

    /// <summary>Each column with the form of its cells and what fits that form.</summary>
    private static readonly (string Name, string Form, string Example)[] Columns =
    [
        ("no", "[1-9][0-9]*", "\"12\""),
        ("ends", "[1-9][0-9]* guests?|(?=.*[1-9])([0-9]+m( [0-9]+s)?|[0-9]+s)", "\"8 guests\" or \"1m 20s\""),
        ("pace", $"{Seconds}( or {Seconds})?", "\"6.5\" or \"6.5 or 3\""),
        ("patience", Seconds, "\"45\""),
        ("goal", "(Points|Likes|Dishes) [1-9][0-9]*", "\"Points 60\", \"Likes 30\" or \"Dishes 23\""),
        ("rule", "|NoBurn|NoTrash|NoLoseCustomer", "\"NoBurn\", \"NoTrash\", \"NoLoseCustomer\" or nothing"),
        ("grade", "|Hard|Superhard", "\"Hard\", \"Superhard\" or nothing"),
        ("what it is for", ".+", "\"New: bread\""),
        ("orders", $@"{Dish}( *; *{Dish})*|~[1-9](\.[0-9]+)?( +\w+:[1-9][0-9]*)+", "\"milk+bread; tomato\" or \"~1.6 milk:3 bread:2\""),
    ];

    private readonly string[] _cells = [.. text.Split('|').Select(static cell => cell.Trim())];

    public int Line => line;
    public int Number => int.Parse(_cells[0], CultureInfo.InvariantCulture);
    public LevelTarget Goal => Enum.Parse<LevelTarget>(_cells[4].Split(' ')[0]);
    public LevelDifficultyGrade Grade => _cells[6].Length == 0 ? LevelDifficultyGrade.Normal : Enum.Parse<LevelDifficultyGrade>(_cells[6]);

    public int GoalCount
    {
        get => int.Parse(_cells[4].Split(' ')[1], CultureInfo.InvariantCulture);
        set => _cells[4] = $"{Goal} {value}";
    }

    /// <summary>What is reached when every guest gets everything at once. None where a clock or prices decide.</summary>
    public int? Most => Guests == 0 ? null : Goal switch
    {
        LevelTarget.Dishes => Orders().ToArray() is var orders ? Enumerable.Range(0, Guests).Sum(guest => orders[guest % orders.Length].Length) : null,
        LevelTarget.Likes => Guests * LikesOfGuest,
        _ => null,
    };

    private string Ends => _cells[1];
    private string[] Paces => _cells[2].Split(" or ");
    private int Guests => Ends.Contains(" guest") ? int.Parse(Ends.Split(' ')[0], CultureInfo.InvariantCulture) : 0;

    public override string ToString() => string.Join(" | ", _cells).Replace("|  |", "| |").Replace("|  |", "| |");

    /// <summary>What somebody has to mend before this can be the level of that number.</summary>
    public IEnumerable<string> FindFaults(int number)
    {
        if (_cells.Length != Columns.Length) return [$"a level has {Columns.Length} columns, not {_cells.Length}"];
        string[] faults = [.. Columns.Zip(_cells)
            .Where(static cell => !Regex.IsMatch(cell.Second, $"^({cell.First.Form})$"))
            .Select(static cell => $"\"{cell.Second}\" does not fit \"{cell.First.Name}\"; write it like {cell.First.Example}")];
        if (faults.Length > 0) return faults;
        if (Number != number) return [$"this is level {number}, not {Number}"];
        return Most < GoalCount ? [$"nobody can reach {_cells[4]} here: {Ends} give {Most}, and a good goal leaves some to spare"] : [];
    }

    /// <summary>The level as the game reads it, below a note on what it is for. A fault in it is told of this line.</summary>
    public IEnumerable<XNode> ToXml(XName name)
    {
        yield return new XComment($" {Number}. {_cells[7]} ");
        var level = new XElement(name,
            Guests > 0 ? [new XAttribute("visitors", Guests)] : new object[] { new XAttribute("timer", "true"), new XAttribute("time", Ends) },
            new XAttribute("spawn", Paces[0] + "s"),
            Paces.Length > 1 ? new XAttribute("quiet_spawn", Paces[1] + "s") : null, new XAttribute("wait", _cells[3] + "s"),
            Grade == LevelDifficultyGrade.Normal ? null : new XAttribute("difficulty_grade", Grade),
            Grade == LevelDifficultyGrade.Superhard ? new XAttribute("ad_booster", "true") : null,
            new XElement("target", new XAttribute("type", Goal), new XAttribute("count", GoalCount)),
            _cells[5].Length == 0 ? null : new XElement("limits", new XElement("limit", new XAttribute("value", _cells[5]))),
            new XElement("orders",
                Orders().Select(static order => new XElement("order", order.Select(static food => new XElement("food", new XAttribute("name", food)))))));
        ConfigFile.SetLine(level, line);
        yield return level;
    }

    private IEnumerable<string[]> Orders() => _cells[8].StartsWith('~')
        ? MakeOrders()
        : _cells[8].Split(';').Select(static order => order.Split('+', StringSplitOptions.TrimEntries));

    /// <summary>The same line always gives the same orders. No two guests after each other want the same, if there is anything else.</summary>
    private IEnumerable<string[]> MakeOrders()
    {
        string[] words = _cells[8][1..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float dishes = float.Parse(words[0], CultureInfo.InvariantCulture);
        string[] foods = [.. words[1..].SelectMany(static word => Enumerable.Repeat(word.Split(':')[0],
            int.Parse(word.Split(':')[1], CultureInfo.InvariantCulture)))];
        var chance = new Chance((ulong)Number);
        string last = "";
        for (int i = 0; i < Math.Max(10, Guests); i++)
        {
            string[] order;
            do order = [.. Enumerable.Range(0, (int)(dishes + chance.Share())).Select(_ => foods[chance.Next(foods.Length)]).Order()];
            while (string.Join('+', order) == last && foods.Distinct().Count() > 1);
            last = string.Join('+', order);
            yield return order;
        }
    }
}
