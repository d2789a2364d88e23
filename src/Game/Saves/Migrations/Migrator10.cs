/*
 * Moves a saved game from the farm order of its test group to the common one. Those who won
 * everything are put at the end, those past the first farm go on by the number of farms behind
 * them, and those on the first keep their place. The position in the old order picks the new farm,
 * whose records are wiped with those of all farms after it, so that they start afresh. Last, a
 * reward that still waits gets a new stamp.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Each test group had its own order of farms. Now there is one for all, and it ends with "Province".</summary>
internal static class Migrator10
{
    private const string DefaultCohortName = "all_farms_f2_Sunny";
    private const string MigrateUpdateCohortName = "0140_migrate";
    private const string RegularUpdateCohortName = "update_regular";
    private const string Version = "0.16.0";

    /// <summary>
    /// Keyed by the value of the test "farms_ab_test". An order must stay shorter than
    /// NewFarmOrder: after the last of nine farms the next index is 9, which is the last one there.
    /// </summary>
    private static readonly Dictionary<string, string[]> CohortToFarmOrder = new()
    {
        [DefaultCohortName] = ["America", "Sunny", "Lakehouse", "WindmillFarm", "Animal", "Flower", "Summit", "Province", "Beach"],
        ["all_farms_f2_Lakehouse"] = ["America", "Lakehouse", "Sunny", "WindmillFarm", "Animal", "Flower", "Summit", "Province", "Beach"],
        ["all_farms_f2_Flower"] = ["America", "Flower", "Lakehouse", "WindmillFarm", "Animal", "Sunny", "Summit", "Province", "Beach"],
        ["all_farms_f2_Summit"] = ["America", "Summit", "Lakehouse", "WindmillFarm", "Animal", "Flower", "Sunny", "Province", "Beach"],
        ["all_farms_f2_WindmillFarm"] = ["America", "WindmillFarm", "Lakehouse", "Sunny", "Animal", "Flower", "Summit", "Province", "Beach"],
        ["all_farms_f2_Animal"] = ["America", "Animal", "Lakehouse", "WindmillFarm", "Sunny", "Flower", "Summit", "Province", "Beach"],
        ["all_farms_f2_Autumn"] = ["America", "Autumn", "Lakehouse", "Animal", "Flower", "Summit", "Province", "Beach"],
        ["all_farms_f2_Province"] = ["America", "Province", "Lakehouse", "Animal", "Flower", "Summit", "Sunny", "Beach"],
        ["all_farms_f2_Beach"] = ["America", "Beach", "Lakehouse", "Animal", "Flower", "Summit", "Province", "Sunny"],
    };

    private static readonly string[] NewFarmOrder =
        ["America", "Sunny", "Animal", "WindmillFarm", "Lakehouse", "Summit", "Flower", "Autumn", "Beach", "Province"];

    /// <summary>
    /// Lessons to forget together with their farm. America has no entry, which RemoveFarm takes as
    /// an empty list.
    /// </summary>
    private static readonly Dictionary<string, string[]> FarmTutorials = new()
    {
        ["Sunny"] = ["Sunny_Oil", "Sunny_Salad", "Sunny_Rabbits"],
        ["Animal"] = ["Animal_Duck", "Animal_Sausage"],
        ["WindmillFarm"] = ["WindmillFarm_AppleJam", "WindmillFarm_GoatMilk", "WindmillFarm_StrawberryMilk", "WindmillFarm_CornMeal"],
        ["Lakehouse"] = ["Lakehouse_Mussel", "Lakehouse_Lemon", "Lakehouse_FishNet"],
        ["Summit"] = ["Summit_Hats", "Summit_Socks"],
        ["Flower"] = ["Flower_Pot", "Flower_Hyacinth"],
        ["Autumn"] = ["Autumn_BlueberryCake", "Autumn_Cream", "Autumn_Turkeys", "Autumn_Jams"],
        ["Beach"] = ["Beach_Pineapple", "Beach_RiceNoodles", "Beach_Papaya"],
        ["Province"] = ["Province_Honey"],
    };

    /// <summary>
    /// No two of these are neighbours, so the single step of LeaveEndlessFarms does not land on
    /// another of them.
    /// </summary>
    private static readonly int[] MigratingEndlessFarmIndexes = [4, 8, 13, 15, 19];
    private static readonly string[] MigratingUpdateCohortNames = ["0120_ToyFactory_migrate"];

    public static void MigrateTo11(XmlElement root)
    {
        if (root.Child("progress") is not { } progress) return;
        string farm = progress.GetAttribute("farm");
        if (progress.IsSet("last_level_won"))
        {
            progress.MoveTo("Province", 79);
            progress.LeaveEndlessFarms(MigratingEndlessFarmIndexes);
        }
        else if (farm is not ("" or "America")) BeginNextFarm(root, progress, farm);

        // Read only now, because BeginNextFarm may have stamped it with "0140_migrate", which is
        // then left alone. Any other pending cohort is replaced: "0120_ToyFactory_migrate" becomes
        // "0140_migrate", the rest "update_regular". Without a pending reward nothing changes.
        XmlElement update = root.Child("update").OrFail("Can't find update node");
        string cohort = update.GetAttribute("cohort");
        if (update.IsSet("pending_reward") && cohort != MigrateUpdateCohortName)
            root.StampUpdate(Version, MigratingUpdateCohortNames.Contains(cohort) ? MigrateUpdateCohortName : RegularUpdateCohortName);
    }

    /// <summary>The player has seen as many farms as before, but others: they go on to the next one.</summary>
    private static void BeginNextFarm(XmlElement root, XmlElement progress, string farm)
    {
        // In the group "all_farms_f2_Flower", Animal has index 4, so next is 5: the player goes to
        // Summit, and Summit, Flower, Autumn, Beach and Province are wiped, even though Flower was
        // already behind them. A farm that the old order lacks gives -1 and so leads to America.
        int next = Array.IndexOf(GetOldFarmOrder(root), farm) + 1;
        progress.MoveTo(NewFarmOrder[next], 0);
        foreach (string ahead in NewFarmOrder[next..]) RemoveFarm(root, ahead);
        root.StampUpdate(Version, MigrateUpdateCohortName);
    }

    private static string[] GetOldFarmOrder(XmlElement root)
    {
        XmlElement tests = root.Child("ab_tests").OrFail("Can't find A/B tests node");
        // A test that is missing and one without a value both lead to the default order.
        string cohort = tests.Child("active_test", "farms_ab_test")?.GetAttribute("value") ?? "";
        if (cohort.Length == 0) cohort = DefaultCohortName;
        if (CohortToFarmOrder.TryGetValue(cohort, out string[]? order)) return order;
        // Only logged, so an unknown group does not stop the migration.
        Log.TraceException(new MigrationException(isLocal: false, new ArgumentException($"Unsupported ab-test cohort '{cohort}', using default")));
        return CohortToFarmOrder[DefaultCohortName];
    }

    /// <summary>
    /// The autobalance and upgrades nodes must exist, or this throws; the tutorials node is
    /// demanded only for a farm with lessons listed.
    /// </summary>
    private static void RemoveFarm(XmlElement root, string farm)
    {
        root.Child("progress").Child("farm", farm).Remove();
        root.Child("autobalance").OrFail("Can't find autobalance node").Child("farm", farm).Remove();
        root.Child("upgrades").OrFail("Can't find upgrades node").Child("farm", farm).Remove();
        foreach (string tutorial in FarmTutorials.GetValueOrDefault(farm, []))
            root.Child("tutorials").OrFail("Can't find tutorials node").Child("tutorial", tutorial).Remove();
        root.Child("rate_me").Child("shown", $"_FARM_{farm}", "id").Remove();
    }
}
