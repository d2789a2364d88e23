/*
 * Takes players of "Sunny" at level 50 or above back to level 49 and gives them a fixed set of
 * upgrades. MigrateTo17 changes the progress first, then the autobalance, then the upgrades, and
 * stamps the update last. A save without upgrades for the farm therefore keeps the new level but
 * gets no stamp.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>The farm "Sunny" has only 50 levels.</summary>
internal static class Migrator16
{
    private static readonly (string Name, int Level)[] UpgradesToMigrateForSunny60 =
    [
        ("RaspberryMachine", 2),
        ("RabbitMachine", 2),
        ("OilMachine", 2),
        ("SunflowerGardenBed", 2),
        ("SaladGardenBed", 2),
        ("CarrotGardenBed", 2),
        ("Salad", 1),
        ("Oil", 1),
        ("TrayTable", 1),
    ];

    public static void MigrateTo17(XmlElement root)
    {
        // This test group has the shorter farm already.
        if (root.Child("ab_tests").Child("group", "new_sunny_60") != null) return;
        // Level 49 passes untouched and 50 is the first to be moved.
        if (root.Child("progress") is not { } progress || progress.GetAttribute("farm") != "Sunny" || progress.Number("level") < 50) return;
        root.CancelDeliveries();
        progress.AddAttrValue("level", 49);
        // The autobalance node is required here: without it the migration fails, although the
        // level has been changed in the document by then.
        root.Child("autobalance").OrFail("Autobalance node is null").Child("farm", "Sunny").ForgetDifficulties(firstLevel: 49);
        if (root.Child("upgrades").Child("farm", "Sunny") is not { } farm) return;
        foreach ((string name, int level) in UpgradesToMigrateForSunny60) farm.SetUpgrade(name, level);
        if (root.Child("update") != null) root.StampUpdate("0.20.0", "0200_sunny_60_migrate");
        else Log.TraceError(FarmLogTag.Migrator16, "Update node is null");
    }
}
