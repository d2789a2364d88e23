using System.Xml;
using QN.Utils.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>What several steps of the migration ask.</summary>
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
}
