using System.Globalization;
using System.Xml.Linq;

namespace Tillory.Playtester.Levels;

/// <summary>A line of the table of levels: what a level is meant to be. The table explains its columns.</summary>
public sealed class LevelPlan(string line)
{
    private readonly string[] _cells = [.. line.Split('|').Select(static cell => cell.Trim())];

    public int Number => int.Parse(_cells[0], CultureInfo.InvariantCulture);
    public LevelTarget Goal => Enum.Parse<LevelTarget>(_cells[4].Split(' ')[0]);
    public LevelDifficultyGrade Grade => _cells[6].Length == 0 ? LevelDifficultyGrade.Normal : Enum.Parse<LevelDifficultyGrade>(_cells[6]);

    public int GoalCount
    {
        get => int.Parse(_cells[4].Split(' ')[1], CultureInfo.InvariantCulture);
        set => _cells[4] = $"{Goal} {value}";
    }

    private string Ends => _cells[1];
    private int Guests => Ends.EndsWith(" guests", StringComparison.Ordinal) ? int.Parse(Ends.Split(' ')[0], CultureInfo.InvariantCulture) : 0;

    public override string ToString() => string.Join(" | ", _cells).Replace("|  |", "| |").Replace("|  |", "| |");

    public IEnumerable<XNode> ToXml()
    {
        yield return new XComment($" {Number}. {_cells[7]} ");
        var level = new XElement("level",
            Guests > 0 ? [new XAttribute("visitors", Guests)] : new object[] { new XAttribute("timer", "true"), new XAttribute("time", Ends) },
            new XAttribute("spawn", _cells[2] + "s"), new XAttribute("wait", _cells[3] + "s"),
            Grade == LevelDifficultyGrade.Normal ? null : new XAttribute("difficulty_grade", Grade),
            Grade == LevelDifficultyGrade.Superhard ? new XAttribute("ad_booster", "true") : null,
            new XElement("target", new XAttribute("type", Goal), new XAttribute("count", GoalCount)),
            _cells[5].Length == 0 ? null : new XElement("limits", new XElement("limit", new XAttribute("value", _cells[5]))),
            new XElement("orders",
                Orders().Select(static order => new XElement("order", order.Select(static food => new XElement("food", new XAttribute("name", food)))))));
        yield return level;
    }

    private IEnumerable<string[]> Orders() =>
        _cells[8].StartsWith('~') ? MakeOrders() : _cells[8].Split(';', StringSplitOptions.TrimEntries).Select(static order => order.Split('+'));

    /// <summary>The same line always gives the same orders. No two guests after each other want the same.</summary>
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
            while (string.Join('+', order) == last);
            last = string.Join('+', order);
            yield return order;
        }
    }
}
