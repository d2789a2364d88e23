using System.Globalization;
using System.Text;
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The player's way through the levels of the farms.</summary>
public sealed class RegularProgressControllerImplState : XmlNodeSerializable<RegularProgressControllerImplState>
{
    /// <summary>One save at a time: the text of each farm's levels is put together here.</summary>
    private static readonly StringBuilder Text = new(1024);

    /// <summary>Won everything there is.</summary>
    public bool IsLastLevelWon { get; set; }

    /// <summary>Every level that was ever begun, by the text of its id.</summary>
    public Dictionary<string, LevelState> LevelStates { get; } = [];

    public LevelId? NextLevel { get; set; }

    /// <summary>Old saves have such entries. They are kept.</summary>
    public Dictionary<string, bool> RewardStates { get; private set; } = [];

    /// <summary>A save may name a level that no longer exists, or none.</summary>
    public void RepairNextLevel(LevelId? firstLevel)
    {
        if (NextLevel is not { IsValid: true }) NextLevel = firstLevel is { IsValid: true } ? new LevelId(firstLevel) : null;
    }

    public RegularProgressControllerImplState Load(XmlNode node)
    {
        foreach (XmlNode farm in node.Children("farm")) LoadLevels(farm.GetAttrValue("name", ""), farm.GetAttrValue("progress", ""));
        IsLastLevelWon = node.GetAttrValue("last_level_won", false);
        NextLevel = LevelId.FromXmlNode(node);
        RewardStates = node.LoadNodeDict("reward", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        foreach (IGrouping<string, LevelState> farm in LevelStates.Values.GroupBy(static level => level.LevelId.FarmName))
        {
            Text.Clear();
            foreach (LevelState level in farm.Where(static level => level.Tries >= 1))
                Text.Append(CultureInfo.InvariantCulture, $"{level.LevelId.LevelIndex},{level.Score},{level.Tries}|");
            if (Text.Length == 0) continue;
            XmlElement child = element.OwnerDocument.CreateElement("farm");
            child.AddAttrValue("name", farm.Key);
            child.AddAttrValue("progress", Text.ToString());
            element.AppendChild(child);
        }
        element.AddAttrValue("last_level_won", IsLastLevelWon);
        NextLevel?.Save(element);
        element.SaveNodeDict("reward", RewardStates);
    }

    /// <summary>A farm's levels are one text: "index,score,tries|" for each.</summary>
    private void LoadLevels(string farmName, string progress)
    {
        if (farmName.Length == 0) return;
        foreach (string entry in progress.Split('|'))
        {
            string[] parts = entry.Split(',');
            if (parts.Length != 3 || !parts[0].TrySafeParseToInt(out int index)
                || !parts[1].TrySafeParseToInt(out int score) || !parts[2].TrySafeParseToInt(out int tries))
            {
                continue;
            }
            var level = new LevelState(new LevelId(farmName, index)) { Score = score, Tries = tries };
            if (!LevelStates.TryAdd(level.LevelId.ToString()!, level)) Log.TraceErrorFormat(FarmLogTag.State, "Duplicate levelId: {0}", level.LevelId);
        }
    }
}
