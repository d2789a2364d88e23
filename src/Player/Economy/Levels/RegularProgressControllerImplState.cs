using System.Globalization;
using System.Text;

namespace Tillory.Core.Controller.State;

/// <summary>The player's way through the levels of the farms.</summary>
public sealed class RegularProgressControllerImplState : XmlNodeSerializable<RegularProgressControllerImplState>
{
    /// <summary>One save at a time: the text of each farm's levels is put together here.</summary>
    private static readonly StringBuilder Text = new(1024);

    /// <summary>Won everything there is.</summary>
    [Saved("last_level_won")] public bool IsLastLevelWon { get; set; }

    /// <summary>Every level that was ever begun, by the text of its id. The player came to them in this order.</summary>
    public OrderedDictionary<string, LevelState> LevelStates { get; } = [];

    [Saved("farm")]
    private List<FarmLevels> Farms
    {
        get =>
        [
            .. LevelStates.Values.GroupBy(static level => level.LevelId.FarmName)
                .Select(static farm => new FarmLevels { FarmName = farm.Key, Levels = Write(farm) })
                .Where(static farm => farm.Levels.Length > 0),
        ];
        set => value.ForEach(Read);
    }

    [Saved] public LevelId? NextLevel { get; set; }

    /// <summary>Old saves have such entries. They are kept.</summary>
    [Saved("reward")] public Dictionary<string, bool> RewardStates { get; private set; } = [];

    /// <summary>A save may name a level that no longer exists, or none.</summary>
    public void RepairNextLevel(LevelId? firstLevel)
    {
        if (NextLevel is not { IsValid: true }) NextLevel = firstLevel is { IsValid: true } ? new LevelId(firstLevel) : null;
    }

    private static string Write(IEnumerable<LevelState> levels)
    {
        Text.Clear();
        foreach (LevelState level in levels.Where(static level => level.Tries >= 1))
            Text.Append(CultureInfo.InvariantCulture, $"{level.LevelId.LevelIndex},{level.Score},{level.Tries}|");
        return Text.ToString();
    }

    private void Read(FarmLevels farm)
    {
        if (farm.FarmName.Length == 0) return;
        foreach (string entry in farm.Levels.Split('|'))
        {
            string[] parts = entry.Split(',');
            if (parts.Length != 3 || !parts[0].TrySafeParseToInt(out int index)
                || !parts[1].TrySafeParseToInt(out int score) || !parts[2].TrySafeParseToInt(out int tries))
            {
                continue;
            }
            var level = new LevelState(new LevelId(farm.FarmName, index)) { Score = score, Tries = tries };
            if (!LevelStates.TryAdd(level.LevelId.ToString()!, level)) Log.TraceErrorFormat(FarmLogTag.State, "Duplicate levelId: {0}", level.LevelId);
        }
    }

    private sealed class FarmLevels : XmlNodeSerializable<FarmLevels>
    {
        [Saved("name")] public string FarmName { get; init; } = "";

        /// <summary>"index,score,tries|" for each level.</summary>
        [Saved("progress")] public string Levels { get; init; } = "";
    }
}
