using System.Xml.Linq;

namespace Tillory.ContentBuilder.Levels;

/// <summary>
/// What won levels bring for the town. Each repair's materials are shared out over the levels since the repair before it, so that whoever wins
/// a level never waits for wood. The first repairs are paid from what a new player has.
/// </summary>
internal sealed class RepairMaterials(IEnumerable<ConfigFile> configs, Problems problems)
{
    /// <summary>A level that brings something brings at least so many pieces.</summary>
    private const int FewestPieces = 2;

    private readonly Dictionary<string, ConfigFile> _configs = configs.ToDictionary(static config => config.Name);

    /// <summary>Writes them into the levels as rewards.</summary>
    public void Share()
    {
        if (Find(nameof(MetaConfig)) is not { } town || Find(nameof(MetaRestorationConfig)) is not { } repairs
            || Find(nameof(FarmsConfig)) is not { } farms) return;
        (string Farm, XElement[] Levels)[] all = [.. farms.Root.Descendants("farm").Select(static farm => ValueOf(farm, "name"))
            .Select(name => (name, Find($"{nameof(FarmLevelsConfig)}_{name}")?.Root.Descendants("level").ToArray() ?? []))];
        XElement[] levels = [.. all.SelectMany(static farm => farm.Levels)];
        Dictionary<string, int> owned = town.Root.Elements("collectibles").Elements()
            .ToDictionary(static material => ValueOf(material, "type"), static material => NumberOf(material, "initial_amount"));

        int last = 0;
        foreach (IGrouping<int, XElement> due in repairs.Root.Descendants("step")
            .GroupBy(step => IndexOf(ValueOf(step, "unlock_level"), all)).Where(static due => due.Key >= 0).OrderBy(static due => due.Key))
        {
            List<string> missing = [.. due.SelectMany(static step => step.Elements("price").Elements("collectible"))
                .SelectMany(static part => Enumerable.Repeat(ValueOf(part, "type"), NumberOf(part, "amount")))
                .Where(material => !TryTake(material))];
            // A repair comes up when the levels before its own are won.
            XElement[] won = [.. levels.Take(due.Key).Skip(last)];
            last = Math.Max(last, due.Key);
            if (missing.Count == 0) continue;
            if (won.Length == 0)
                problems.Add(repairs.Path, repairs.LineOf(due.First()), "no level before this repair can bring its materials: let it come up later");
            else Share(missing, won);
        }

        bool TryTake(string material)
        {
            if (owned.GetValueOrDefault(material) == 0) return false;
            owned[material]--;
            return true;
        }
    }

    private static void Share(List<string> materials, XElement[] levels)
    {
        for (int i = 0; materials.Count < FewestPieces * levels.Length; i++) materials.Add(materials[i]);
        // The same lie together, in the order in which the repairs name them.
        string[] sorted = [.. materials.GroupBy(static material => material).SelectMany(static same => same)];
        for (int i = 0; i < levels.Length; i++)
        {
            string[] share = sorted[(i * sorted.Length / levels.Length)..((i + 1) * sorted.Length / levels.Length)];
            if (levels[i].Element("reward") == null) levels[i].Element("target")!.AddAfterSelf(new XElement("reward"));
            levels[i].Element("reward")!.Add(new XElement("collectibles", share.CountBy(static material => material)
                .Select(static part => new XElement("collectible", new XAttribute("type", part.Key), new XAttribute("amount", part.Value)))));
        }
    }

    /// <summary>How many levels lie before this one. -1 when it is written wrong or on no farm, of which others tell.</summary>
    private static int IndexOf(string level, (string Farm, XElement[] Levels)[] farms)
    {
        if (level.Split(',') is not [var name, var index] || !int.TryParse(index, out int number) || !Array.Exists(farms, farm => farm.Farm == name)) return -1;
        return farms.TakeWhile(farm => farm.Farm != name).Sum(static farm => farm.Levels.Length) + number;
    }

    private ConfigFile? Find(string name) => _configs.GetValueOrDefault(name);
}
