using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>A daily reward and a special deal are received by hand: what waits for the player is marked.</summary>
internal static class Migrator4
{
    /// <summary>What can be bought on top of a "grind" deal, by the deal's reward.</summary>
    private static readonly Dictionary<RewardInfo, string> RewardPairs = new()
    {
        [new RewardInfo { Soft = 300 }] = "soft_0",
        [new RewardInfo { Soft = 400 }] = "soft_1",
        [new RewardInfo { Soft = 500 }] = "soft_2",
        [new RewardInfo { Soft = 600 }] = "soft_3",
    };

    public static void MigrateTo5(XmlElement root)
    {
        RewardInfo daily = root.LoadFromXPath("daily_reward", new RewardInfo());
        root.Child("daily_reward")?.AddAttrValue("can_receive", !daily.IsEmpty);
        foreach (XmlElement deal in root.Child("special_deals").All("special_deal")) MigrateSpecialDeal(deal);
    }

    private static void MigrateSpecialDeal(XmlElement deal)
    {
        RewardInfo reward = deal.LoadFromXPath("current_reward", new RewardInfo());
        bool canReceive = !reward.IsEmpty;
        if (canReceive && deal.GetAttribute("id") == "grind")
        {
            canReceive = RewardPairs.TryGetValue(reward, out string? pair);
            if (canReceive) deal.AddAttrValue("add_id", pair);
            else Log.TraceErrorFormat(FarmLogTag.StateMigrator, "Migrator4.MigrateSpecialDeal: can't find reward pair for reward '{0}'", reward);
        }
        deal.AddAttrValue("can_receive", canReceive);
    }
}
