/*
 * Takes "ToyFactory" out of the order of farms and adapts the upgrades of "Lakehouse" and
 * "Summit". MigrateTo10 reads the player's test group first, because the group decides both the
 * last farm and where a player is sent. Players who had finished the farms get corrected endless
 * indexes and leave at once, and the others are handled by the farm they are on. Both the tests
 * node and the progress node must exist, or the migration fails before it has changed anything.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>The farm "ToyFactory" closes, for each test group at another place, and three farms have new machines.</summary>
internal static class Migrator9
{
    private const string ToyFactoryCohortName = "all_farms_f2_ToyFactory";
    private const string LakehouseCohortName = "all_farms_f2_Lakehouse";
    private const string BeachCohortName = "all_farms_f2_Beach";
    private const string ToyFactoryMigrateCohortName = "0120_ToyFactory_migrate";
    private const string LostUpgradesMigrateCohortName = "lost_upgrades_migrate";

    /// <summary>Where it was among the endless farms.</summary>
    private static readonly int[] ToyFactoryEndlessFarmIndexes = [7, 21, 25];

    private static readonly string[] LakehouseRemovedUpgrades = ["FishOven", "LemonTable", "PanamaHat"];
    private static readonly string[] SummitRemovedUpgrades = ["Corn", "Pepper"];
    private static readonly string[] SummitExpandedUpgrades = ["SocksMachine", "HatMachine"];

    private static readonly (string OldName, string NewName)[] SummitRenamedUpgrades =
    [
        ("ColoringPotGreen", "GreenColor"),
        ("ColoringPotPurple", "PurpleColor"),
    ];

    public static void MigrateTo10(XmlElement root)
    {
        XmlElement tests = root.Child("ab_tests").OrFail("Can't find A/B tests node");
        XmlElement progress = root.Child("progress").OrFail("Can't find progress node");
        string group = tests.Child("active_test", "farms_ab_test")?.GetAttribute("value") ?? "";
        // This is noted before JoinLakehouseGroup overwrites the group in the save, since the
        // cases below still depend on the old one.
        bool hadToyFactoryEarly = group == ToyFactoryCohortName;
        if (hadToyFactoryEarly) JoinLakehouseGroup(tests);
        string lastFarm = group == BeachCohortName ? "Sunny" : "Beach";

        if (progress.IsSet("last_level_won"))
        {
            progress.MoveTo(lastFarm, 79);
            CloseEndlessToyFactory(progress.GetOrAdd("endless"));
            return;
        }
        // The cases with a condition must stand before the plain ones of the same farm. For the
        // early group "ToyFactory" leads to "Sunny" and "Lakehouse" to "WindmillFarm", without the
        // upgrade changes. In other groups "ToyFactory" was the end, so the endless farms begin.
        switch (progress.GetAttribute("farm"))
        {
            case "ToyFactory" when hadToyFactoryEarly:
                progress.MoveTo("Sunny", 0);
                root.StampUpdate(ToyFactoryMigrateCohortName);
                break;
            case "Lakehouse" when hadToyFactoryEarly:
                progress.MoveTo("WindmillFarm", 0);
                root.StampUpdate(ToyFactoryMigrateCohortName);
                break;
            // The early group has no farm left after "Sunny", so these players share the way of
            // those who end on "ToyFactory". "Sunny" in other groups is not changed.
            case "Sunny" when hadToyFactoryEarly:
            case "ToyFactory":
                BeginEndless(progress, lastFarm);
                root.StampUpdate(ToyFactoryMigrateCohortName);
                break;
            case "Lakehouse":
                MigrateLakehouse(root);
                break;
            case "Summit":
                MigrateSummit(root);
                break;
            case "America":
                Migrator11.MigrateTo12(root);
                break;
        }
    }

    private static void JoinLakehouseGroup(XmlElement tests)
    {
        // The test is known to exist here, as its value was what led to this call. The group is
        // stored in two places, and both must name the same one.
        tests.Child("active_test", "farms_ab_test")!.AddAttrValue("value", LakehouseCohortName);
        tests.Child("group", ToyFactoryCohortName).OrFail("Can't find A/B test group node").AddAttrValue("name", LakehouseCohortName);
    }

    private static void BeginEndless(XmlElement progress, string lastFarm)
    {
        progress.AddAttrValue("last_level_won", true);
        progress.MoveTo(lastFarm, 79);
        XmlElement endless = progress.GetOrAdd("endless");
        // The counters start from 0 even if an endless node was there before.
        foreach (string counter in new[] { "farm_index", "total_farm_index", "level_group_index", "level_index", "total_level_index", "cur_tries" })
            endless.AddAttrValue(counter, 0);
    }

    private static void CloseEndlessToyFactory(XmlElement endless)
    {
        int farmIndex = endless.GetAttrValue("farm_index", -1);
        // Each closed place before the player's own moves the index back by one: 22 has 7 and 21
        // before it and becomes 20. An index of 7 has none before it and stays, so it now means
        // the farm that followed.
        int closedBefore = ToyFactoryEndlessFarmIndexes.Count(index => index < farmIndex);
        if (closedBefore > 0) endless.AddAttrValue("farm_index", farmIndex - closedBefore);
        // The test uses the old index, not the reduced one. A player at 21 gets 20, the next farm,
        // and starts it from its first level with both totals moved on. The fallback of -1 matches
        // nothing and changes nothing.
        if (!ToyFactoryEndlessFarmIndexes.Contains(farmIndex)) return;
        endless.AddAttrValue("level_index", 0);
        endless.AddAttrValue("cur_tries", 0);
        endless.Increase("total_farm_index");
        endless.Increase("total_level_index");
    }

    private static void MigrateLakehouse(XmlElement root)
    {
        if (root.Child("upgrades").OrFail("Can't find upgrades node").Child("farm", "Lakehouse") is not { } farm) return;
        bool hasLost = false;
        if (farm.Child("upgrade", "TrayTable") is { } trayTable && trayTable.Number("level") > 1)
        {
            trayTable.AddAttrValue("level", 1);
            hasLost = true;
        }
        foreach (string name in LakehouseRemovedUpgrades)
        {
            XmlElement? upgrade = farm.Child("upgrade", name);
            // The record is removed in any case, but only a bought upgrade counts as lost, and one
            // loss is enough for the stamp.
            hasLost |= upgrade.Number("level") > 0;
            upgrade.Remove();
        }
        if (hasLost) root.StampUpdate(LostUpgradesMigrateCohortName);

        // "Fish" is asked first, as it gives the higher net: with both bought "FishNet" gets 2,
        // with "FishRod" alone 1, and with neither it is not set.
        if (farm.Child("upgrade", "Fish").Number("level") > 0) farm.SetUpgrade("FishNet", 2);
        else if (farm.Child("upgrade", "FishRod").Number("level") > 0) farm.SetUpgrade("FishNet", 1);
    }

    private static void MigrateSummit(XmlElement root)
    {
        if (root.Child("upgrades").OrFail("Can't find upgrades node").Child("farm", "Summit") is not { } farm) return;
        // A bought machine goes to level 2 whatever it had, and one not bought stays as it is.
        foreach (string name in SummitExpandedUpgrades)
            if (farm.Child("upgrade", name) is { } upgrade && upgrade.Number("level") > 0) upgrade.AddAttrValue("level", 2);
        foreach ((string oldName, string newName) in SummitRenamedUpgrades) farm.Child("upgrade", oldName)?.AddAttrValue("name", newName);

        // Unlike in MigrateLakehouse, a record at level 0 is not removed. The bought ones are
        // gathered first, so their number also tells whether to stamp, once even if both are lost.
        XmlElement?[] lost = [.. SummitRemovedUpgrades.Select(name => farm.Child("upgrade", name)).Where(upgrade => upgrade.Number("level") > 0)];
        foreach (XmlElement? upgrade in lost) upgrade.Remove();
        if (lost.Length > 0) root.StampUpdate(LostUpgradesMigrateCohortName);
    }
}
