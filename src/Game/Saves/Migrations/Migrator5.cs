/*
 * Moves players out of "Autumn", whether they meet it on the way or among the endless farms, and
 * unlocks daily deals for all but beginners. MigrateTo6 picks one of two ways by last_level_won,
 * and both reset the difficulty through ResetDifficulty. A save without progress is left as it is.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>The farm "Autumn" closes, and daily deals open early.</summary>
internal static class Migrator5
{
    public static void MigrateTo6(XmlElement root)
    {
        if (root.Child("progress") is not { } progress) return;
        if (progress.IsSet("last_level_won")) LeaveEndlessAutumn(root, progress.Child("endless"));
        else LeaveAutumn(root, progress);
        if (!IsBeginner(progress)) root.Child("daily_deals")?.AddAttrValue("unlocked", true);
    }

    private static void LeaveEndlessAutumn(XmlElement root, XmlElement? endless)
    {
        if (endless?.GetAttribute("farm") != "Autumn") return;
        // The indexes step on to the next farm, while the level and the tries start from 0.
        endless.Increase("farm_index");
        endless.Increase("total_farm_index");
        endless.Increase("level_group_index");
        endless.AddAttrValue("level_index", 0);
        endless.AddAttrValue("cur_tries", 0);
        endless.MoveTo(endless.Number("farm_index") == 0 ? "Flower" : "ToyFactory", 12);
        // This clears the "endless" node of the autobalance, not that of the progress.
        ResetDifficulty(root).Child("endless")?.RemoveAll();
    }

    private static void LeaveAutumn(XmlElement root, XmlElement progress)
    {
        string farm = progress.GetAttribute("farm");
        // An unfinished player without a farm name stops the migration with an exception.
        if (farm.Length == 0) throw new ArgumentException("Can't find current player's progress");
        if (farm != "Autumn") return;
        progress.MoveTo("Lakehouse", 0);
        ResetDifficulty(root);
        root.StampUpdate("0.8.0", "080_migrate");
    }

    private static XmlElement ResetDifficulty(XmlElement root)
    {
        // The node is required, but only for players who really leave "Autumn", as nobody else
        // gets here.
        XmlElement autobalance = root.Child("autobalance").OrFail("Can't find autobalance node");
        autobalance.AddAttrValue("level_difficulty", float.MinValue);
        autobalance.AddAttrValue("hard_level_difficulty", float.MinValue);
        return autobalance;
    }

    /// <summary>
    /// In "America" level 2 is still a beginner's and level 3 is not.
    /// </summary>
    private static bool IsBeginner(XmlElement progress) =>
        !progress.IsSet("last_level_won") && progress.GetAttribute("farm") is "" or "America" && progress.Number("level") < 3;
}
