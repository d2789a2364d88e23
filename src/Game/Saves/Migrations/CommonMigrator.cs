using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>What several steps of the migration do to a saved game or want to know of it.</summary>
internal static class CommonMigrator
{
    /// <summary>The groups of former tests, by test, whose players paid nothing for upgrades.</summary>
    private static readonly Dictionary<string, string[]> FreeCohorts = new()
    {
        ["free_upgrades"] = ["free_upgrades_test"],
        ["quad_balance"] = ["free_upgrades_hard", "free_upgrades_easy"],
        ["hard_distribution_test"] = ["free_hard", "free_analytics", "f2_rework"],
        ["ab_test_quad_balance2"] = ["free_autobalance", "free_fixedbalance", "free_fixedbalance_f2rework"],
    };

    /// <summary>The first test that the player took part in decides.</summary>
    public static bool IsFreeCohort(XmlNode root)
    {
        foreach (XmlNode test in root.SelectFirstNode("ab_tests")?.Children("active_test") ?? [])
            if (FreeCohorts.TryGetValue(test.GetAttrValue("name", ""), out string[]? groups)) return groups.Contains(test.GetAttrValue("value", ""));
        return false;
    }

    /// <summary>Promises the player what their cohort gets for this update.</summary>
    public static void StampUpdate(this XmlElement root, string version, string cohort)
    {
        XmlElement update = root.Child("update").OrFail("Can't find update node");
        update.AddAttrValue("last_version", version);
        update.AddAttrValue("pending_reward", true);
        update.AddAttrValue("cohort", cohort);
    }

    /// <summary>As if they had come from today's version.</summary>
    public static void StampUpdate(this XmlElement root, string cohort) => root.StampUpdate(ProjectContextResolver.Version.ClientShortVerString, cohort);

    public static void MoveTo(this XmlElement progress, string farm, int level)
    {
        progress.AddAttrValue("farm", farm);
        progress.AddAttrValue("level", level);
    }

    /// <summary>Whoever plays endlessly on one of these farms goes on to the next one.</summary>
    public static void LeaveEndlessFarms(this XmlElement progress, int[] farmIndexes)
    {
        XmlElement endless = progress.GetOrAdd("endless");
        if (!farmIndexes.Contains(endless.Number("farm_index"))) return;
        endless.Increase("farm_index");
        endless.Increase("total_farm_index");
        endless.AddAttrValue("level_group_index", (endless.Number("level_group_index") + 1) % 5);
        endless.AddAttrValue("level_index", 0);
        endless.Increase("total_level_index");
        endless.AddAttrValue("cur_tries", 0);
    }

    public static void SetUpgrade(this XmlElement farm, string name, int level)
    {
        XmlElement? upgrade = farm.Child("upgrade", name);
        if (upgrade == null)
        {
            upgrade = farm.AddChild("upgrade");
            upgrade.AddAttrValue("name", name);
        }
        upgrade.AddAttrValue("level", level);
    }

    /// <summary>Upgrades that are on their way do not arrive any more.</summary>
    public static void CancelDeliveries(this XmlElement root)
    {
        foreach (XmlElement delivery in root.All("delivery/deliveries | delivery/pending_deliveries")) delivery.Remove();
    }

    /// <summary>Forgets how hard a farm was for the player from this level on.</summary>
    public static void ForgetDifficulties(this XmlElement? farm, int firstLevel)
    {
        foreach (XmlElement level in farm.All("level").Where(level => level.Number("level_index") >= firstLevel)) level.Remove();
    }

    /// <summary>In the player's stock, in rewards and wherever else it is named.</summary>
    public static void RenameBooster(this XmlElement root, string oldType, string newType)
    {
        foreach (XmlElement booster in root.All($"//*[@type='{oldType}']")) booster.AddAttrValue("type", newType);
    }

    /// <summary>The story of how it all began is only for those who begin.</summary>
    public static void SkipComicsUnlessNew(this XmlElement root)
    {
        if (root.Child("progress") is { } progress && !(progress.GetAttribute("farm") == "America" && progress.Number("level") == 0)) root.SkipComics();
    }

    public static void SkipComics(this XmlElement root) => root.GetOrAdd("comics").AddAttrValue("shown", true);
}
