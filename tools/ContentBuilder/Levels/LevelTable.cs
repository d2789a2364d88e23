using System.Xml.Linq;

namespace Tillory.ContentBuilder.Levels;

/// <summary>The levels of a farm as they are meant, one a line: assets/levels/FARM.txt. The game reads the config that is made of it.</summary>
public sealed class LevelTable
{
    /// <summary>Begins the line with what the first levels pay on top, one number a level.</summary>
    private const string Welcome = "welcome:";

    private readonly string _path;
    private readonly string[] _lines;
    private readonly List<LevelPlan> _plans = [];
    private string[] _welcome = [];

    public LevelTable(string path, Problems problems)
    {
        _path = path;
        _lines = File.ReadAllLines(path);
        int number = 0;
        foreach ((int index, string line) in _lines.Index().Where(static line => line.Item.Length > 0 && line.Item[0] != '#'))
        {
            if (line.StartsWith(Welcome, StringComparison.Ordinal))
            {
                string[] coins = line[Welcome.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (coins.All(static amount => int.TryParse(amount, out _))) _welcome = coins;
                else
                    problems.Add(path, index + 1, $"write what the first levels pay on top in coins, like \"{Welcome} 300 200 100\"");
                continue;
            }
            var plan = new LevelPlan(line, index + 1);
            string[] faults = [.. plan.FindFaults(++number)];
            foreach (string fault in faults) problems.Add(path, plan.Line, fault);
            if (faults.Length == 0) _plans.Add(plan);
        }
    }

    /// <summary>The levels whose lines have no faults.</summary>
    public IReadOnlyList<LevelPlan> Plans => _plans;

    /// <summary>Keeps what was changed in the plans.</summary>
    public void Save()
    {
        foreach (LevelPlan plan in Plans) _lines[plan.Line - 1] = plan.ToString();
        File.WriteAllLines(_path, _lines);
    }

    /// <summary>The config of these levels.</summary>
    public ConfigFile ToConfig()
    {
        string farm = Path.GetFileNameWithoutExtension(_path);
        var levels = new XElement("levels", Plans.SelectMany(static plan => plan.ToXml("level")));
        foreach ((XElement level, string coins) in levels.Elements().Zip(_welcome))
            level.Element("target")!.AddAfterSelf(new XElement("reward", new XAttribute("soft", coins)));
        return new ConfigFile(_path, nameof(ConfigPack.Balance), $"{nameof(FarmLevelsConfig)}_{farm}", new XDocument(
            new XComment($" Made of assets/levels/{farm}.txt, which says what each level is for. "),
            new XElement("root", levels)));
    }
}
