/*
 * Adapts the upgrades of "Animal" and "Flower" to their new machines. MigrateTo9 changes the
 * upgrades wherever the player is now, but the current level is forgotten and the stamp is set
 * only if the player stands on the farm concerned. Most nodes may be missing, and their step then
 * does nothing.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>The farms "Animal" and "Flower" have new machines and levels.</summary>
internal static class Migrator8
{
    public static void MigrateTo9(XmlElement root)
    {
        XmlElement? upgrades = root.Child("upgrades");
        XmlElement? progress = root.Child("progress");
        UpgradeIncubator(upgrades.Child("farm", "Animal"));
        if (progress?.GetAttribute("farm") == "Animal") ForgetCurrentLevel(root, progress.GetAttrValue("level", -1));

        XmlElement? flower = upgrades.Child("farm", "Flower");
        RenameFlower(flower, "Lily", "Lilies");
        RenameFlower(flower, "Rose", "Roses");
        // Either upgrade bought is enough. The two are only looked at here, not removed.
        bool hasLostUpgrade = flower.Child("upgrade", "SquarePot").Number("level") > 0 || flower.Child("upgrade", "Hydrangea").Number("level") > 0;
        if (progress?.GetAttribute("farm") == "Flower" && hasLostUpgrade) root.StampUpdate("lost_upgrades_migrate");
    }

    private static void UpgradeIncubator(XmlElement? animal)
    {
        // A duck at level 1 raises the incubator to 2. At another level the method ends early, so
        // the incubator node is required just in that one case.
        if (animal.Child("upgrade", "Duck").Number("level") != 1) return;
        animal.Child("upgrade", "DuckIncubator").OrFail("Can't find upgrade node for 'DuckIncubator'").AddAttrValue("level", 2);
    }

    private static void ForgetCurrentLevel(XmlElement root, int level)
    {
        // -1 is the fallback for a progress node without a level.
        if (level == -1) return;
        XmlElement autobalance = root.Child("autobalance").OrFail("Autobalance node is null");
        // Only the record of the level being played is reset: the other levels of the farm keep
        // their figures.
        if (autobalance.Child("farm", "Animal").Child("level", $"{level}", "level_index") is not { } record) return;
        record.AddAttrValue("time", 0f);
        record.AddAttrValue("mean_spawn", 0f);
        record.AddAttrValue("den_order", 0f);
    }

    private static void RenameFlower(XmlElement? flower, string oldName, string newName)
    {
        if (flower.Child("upgrade", oldName) is not { } upgrade) return;
        upgrade.AddAttrValue("name", newName);
        // "Lily" at level 1 becomes "Lilies" at level 2, while an upgrade not yet bought stays at
        // 0.
        if (upgrade.Number("level") == 1) upgrade.AddAttrValue("level", 2);
    }
}
