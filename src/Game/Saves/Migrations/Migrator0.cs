/*
 * Adds the update node that later steps read, then sets the level to 0 and drops the farm's
 * records from three elements, unless the farm is the first or none is named. The farm itself
 * stays the same. A missing node or level throws, which can leave the document half changed.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Whoever is on a later farm than the first begins it again.</summary>
internal static class Migrator0
{
    /// <summary>
    /// The second name only tells in the error text which removal failed.
    /// </summary>
    private static readonly (string Element, string Caller)[] FarmRecords =
    [
        ("progress", "TryRemoveFarmProgress"),
        ("autobalance", "TryRemoveAutobalanceFarmProgress"),
        ("upgrades", "TryRemoveUpgradeFarmProgress"),
    ];

    public static void MigrateTo1(XmlElement root)
    {
        XmlElement progress = root.Child("progress").OrFail("Migrator0.TryRemoveFarmProgress: no progress node");
        string farm = progress.GetAttribute("farm");
        bool isIntact = farm is "" or "America";
        XmlElement update = root.AddChild("update");
        update.AddAttrValue("last_version", "0.1.1");
        update.AddAttrValue("cohort", isIntact ? "intact" : "lost_progress");
        // With no farm named there is no level to check or report, so the save counts as intact.
        if (farm.Length == 0) return;

        int level = progress.GetAttrValue("level", -1);
        if (level == -1) throw new ArgumentException($"Migrator0.TryRemoveFarmProgress: farm '{farm}', no level index value");
        EventManager.Fire<IAnalyticsEvent>(new LevelChanges(!isIntact, farm, level));
        if (isIntact) return;

        progress.AddAttrValue("level", 0);
        // The level tested below is still the old one, though progress already says 0: whoever was
        // on level 12 must have all three records.
        foreach ((string element, string caller) in FarmRecords)
        {
            XmlElement? records = root.Child(element);
            XmlElement? record = records.Child("farm", farm);
            // At the first level there may be none yet.
            if (record == null && level != 0)
                throw new ArgumentException($"Migrator0.{caller}: {(records == null ? $"can't find {element} node" : "no farm progress node")}");
            record.Remove();
        }
    }
}
