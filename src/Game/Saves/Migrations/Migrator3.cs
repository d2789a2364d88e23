/*
 * Scales the hard balance and then adds a bonus for each recorded payment. The order matters,
 * because the bonuses are already in the new coins: 20 hard and one "hard_2" give 9 * 20 + 200 =
 * 380.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Hard currency is counted in smaller coins, and what was bought in the shop is worth more.</summary>
internal static class Migrator3
{
    /// <summary>What each purchase brings on top, by product.</summary>
    private static readonly Dictionary<string, int> IdToHard = new()
    {
        ["bundle_3"] = 195,
        ["bundle_7"] = 475,
        ["bundle_15"] = 895,
        ["bundle_25"] = 1630,
        ["bundle_50"] = 3530,
        ["bundle_100"] = 9515,
        ["hard_2"] = 200,
        ["hard_5"] = 530,
        ["hard_10"] = 1100,
        ["hard_20"] = 2300,
        ["hard_40"] = 4800,
        ["hard_80"] = 10000,
    };

    public static void MigrateTo4(XmlElement root)
    {
        XmlElement? balance = root.Child("balance");
        balance?.AddAttrValue("hard", int.CreateSaturating(9L * balance.Number("hard")));
        XmlElement[] payments = root.Child("shop").Child("payments").All("payment");
        // A missing balance is accepted for players without payments, but it fails the migration
        // for those who have paid.
        if (payments.Length > 0) balance.OrFail("No balance node for paying user").Increase("hard", payments.Sum(GetHard));
    }

    private static int GetHard(XmlElement payment)
    {
        string id = payment.GetAttribute("product_id");
        // An unknown product is logged and brings 0, so the other payments still count.
        if (!IdToHard.TryGetValue(id, out int hard))
            Log.TraceErrorFormat(FarmLogTag.StateMigrator, "Migrator3.MigrateShopPayer: unsupported product id '{0}'", id);
        return hard;
    }
}
