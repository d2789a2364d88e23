/*
 * Turns hard currency into soft, both in the balance and in rewards not yet taken, and moves
 * players of the later farms to a level that still exists. MigrateTo20 treats each part of the
 * save on its own, so a missing node skips just its own step. Balance and rewards share Convert
 * but end differently: the balance is emptied and its worth noted under "update", while a reward
 * keeps its worth in place.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>One currency is left of two, and the later farms have only 60 levels.</summary>
internal static class Migrator19
{
    private const int HardConversionRate = 160;

    public static void MigrateTo20(XmlElement root)
    {
        if (root.Child("advertisement") is { } advertisement) MigrateAdBooster(advertisement);
        // "America" and "Sunny" are left out, and so is a progress node that names no farm.
        if (root.Child("progress") is { } progress && progress.GetAttribute("farm") is not ("" or "America" or "Sunny")) ShortenFarm(root, progress);
        root.CancelDeliveries();
        if (root.Child("balance") is { } balance) ConvertBalance(root, balance);
        if (root.Child("reward") != null) ConvertRewards(root, "pending_reward");
        if (root.Child("progress_reward") != null) ConvertRewards(root, "unclaimed_progress_reward");
    }

    private static void MigrateAdBooster(XmlElement advertisement)
    {
        bool isReceived = advertisement.IsSet("in_game_reward_received");
        // The type is written just for a received booster, while the two flags and the index below
        // are written in either case.
        if (isReceived) advertisement.AddAttrValue("ad_booster_type", "PanicButton");
        advertisement.AddAttrValue("ad_booster_received", isReceived);
        advertisement.AddAttrValue("ad_booster_used", advertisement.IsSet("in_game_reward_used"));
        advertisement.AddAttrValue("current_ad_booster_index", advertisement.Number("current_in_game_ad_index"));
    }

    private static void ShortenFarm(XmlElement root, XmlElement progress)
    {
        if (progress.IsSet("last_level_won"))
        {
            // Whoever has won the last level is put on 59 whatever the level was, and the
            // difficulties stay.
            progress.AddAttrValue("level", 59);
            return;
        }
        // Level 72 becomes 49, and 49 or less stays with its difficulties. When the autobalance is
        // missing, the new level holds and the error is only logged.
        if (progress.Number("level") <= 49) return;
        progress.AddAttrValue("level", 49);
        string farm = progress.GetAttribute("farm");
        if (root.Child("autobalance") is not { } autobalance) Log.TraceError(FarmLogTag.Migrator19, "Autobalance node is null");
        else if (autobalance.Child("farm", farm) is not { } levels)
            Log.TraceErrorFormat(FarmLogTag.Migrator19, "No farm autobalance node for farm '{0}'", farm);
        else levels.ForgetDifficulties(firstLevel: 49);
    }

    /// <summary>The player is told of it and gets the new amount as a reward.</summary>
    private static void ConvertBalance(XmlElement root, XmlElement balance)
    {
        int soft = balance.Number("soft");
        int hard = balance.Number("hard");
        if (soft == 0 && hard == 0) return;
        XmlElement update = root.GetOrAdd("update");
        // An earlier record goes first, so that the update node holds a single conversion.
        update.Child("new_currency_conversion_info").Remove();
        XmlElement conversion = update.AddChild("new_currency_conversion_info");
        conversion.AddAttrValue("old_soft_amount", soft);
        conversion.AddAttrValue("old_hard_amount", hard);
        conversion.AddAttrValue("new_currency_amount", Convert(soft, hard));
        balance.AddAttrValue("soft", 0);
        balance.AddAttrValue("hard", 0);
    }

    private static void ConvertRewards(XmlElement root, string element)
    {
        // The leading slashes search the whole document at any depth. Setting "hard" to 0 keeps a
        // reward from being converted twice.
        foreach (XmlElement reward in root.All($"//{element}").Where(reward => reward.Number("hard") > 0))
        {
            reward.AddAttrValue("soft", Convert(reward.Number("soft"), reward.Number("hard")));
            reward.AddAttrValue("hard", 0);
        }
    }

    /// <summary>
    /// 500 soft and 3 hard give 500 + 160 * 3 = 980. The sum is done in long and capped at
    /// int.MaxValue, so a huge balance cannot turn negative.
    /// </summary>
    private static int Convert(int soft, int hard) => int.CreateSaturating(soft + (long)HardConversionRate * hard);
}
