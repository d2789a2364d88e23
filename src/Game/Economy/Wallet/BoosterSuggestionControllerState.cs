/*
 * Counts losses by level type and stores each count as a "level_loss" child. Load empties the
 * dictionary and fills it again, dropping entries it cannot use with a log line instead of failing
 * the whole load. Save writes one child for each entry left.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The tries since the last win, for each kind of level.</summary>
public sealed class BoosterSuggestionControllerState : XmlNodeSerializable<BoosterSuggestionControllerState>
{
    public Dictionary<LevelIdType, int> LevelsLosses { get; } = new(3);

    public BoosterSuggestionControllerState Load(XmlNode node)
    {
        LevelsLosses.Clear();
        foreach (XmlNode child in node.Children("level_loss"))
        {
            // The second test is needed because a missing attribute falls back to the name of
            // Unknown, which is no usable key.
            if (!BaseEnumFactory<LevelIdType>.TryParse(child.GetAttrValue("level_type", nameof(LevelIdType.Unknown)), out LevelIdType type)
                || type == LevelIdType.Unknown)
            {
                Log.TraceError(FarmLogTag.State, "Unknown level id type, skipping");
            }
            else if (!LevelsLosses.TryAdd(type, LoadCount(child, type)))
                Log.TraceErrorFormat(FarmLogTag.State, "Level id type '{0}' is already present in LevelLosses dictionary, skipping", type);
        }
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeRawList("level_loss", LevelsLosses, static (losses, child) =>
    {
        child.AddAttrValue("level_type", losses.Key.ConvertToString());
        child.AddAttrValue("level_loss_count", losses.Value);
    });

    /// <summary>
    /// Raises a negative count to zero and logs it: -2 gives 0, while 4 stays 4.
    /// </summary>
    private static int LoadCount(XmlNode child, LevelIdType type)
    {
        int count = child.GetAttrValue("level_loss_count", 0);
        if (count < 0) Log.TraceErrorFormat(FarmLogTag.State, "Level loss count '{0}' for level id type '{1}' is less than zero, setting zero", count, type);
        return Math.Max(0, count);
    }
}
