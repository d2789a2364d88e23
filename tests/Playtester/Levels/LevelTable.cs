using System.Runtime.CompilerServices;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Tillory.Playtester.Levels;

/// <summary>The levels of a farm as they are meant, and the config that the game reads.</summary>
public sealed class LevelTable
{
    private readonly string _farm;
    private readonly string[] _lines;

    public LevelTable(string farm)
    {
        _farm = farm;
        _lines = File.ReadAllLines(TablePath);
        Plans = [.. _lines.Where(static line => line.Length > 0 && line[0] != '#').Select(static line => new LevelPlan(line))];
    }

    public IReadOnlyList<LevelPlan> Plans { get; }

    private string TablePath => Path.Combine(Root(), "tools", "levels", _farm + ".txt");

    /// <summary>Keeps what was changed in the table, and makes the config anew.</summary>
    public void Save()
    {
        IEnumerable<string> notes = _lines.TakeWhile(static line => line.Length == 0 || line[0] == '#');
        File.WriteAllLines(TablePath, [.. notes, .. Plans.Select(static plan => plan.ToString())]);
        var levels = new XElement("levels", Plans.SelectMany(static plan => plan.ToXml()));
        string made = $" Made of tools/levels/{_farm}.txt, which says what each level is for. ";
        var settings = new XmlWriterSettings { Indent = true, NewLineChars = "\n", Encoding = new UTF8Encoding(false) };
        using XmlWriter writer = XmlWriter.Create(Path.Combine(Root(), "assets", "configs", "Balance", $"FarmLevelsConfig_{_farm}.xml"), settings);
        new XDocument(new XComment(made), new XElement("root", levels)).Save(writer);
    }

    private static string Root([CallerFilePath] string file = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(file)!, "..", "..", ".."));
}
