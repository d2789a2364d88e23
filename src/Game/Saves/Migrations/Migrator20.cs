/*
 * Replaces the types "Tractor" and "CharacterAccelerator" in the advertisement, in the player's
 * boosters and in rewards that are stored in the save. MigrateTo21 hands each list to Replace
 * together with the way to merge two records of one type: AddAmount for counted boosters,
 * KeepLonger for timed ones. The new types are not themselves keys of the table, so one pass is
 * enough.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Two boosters retire. What the player has of them, or is to get, becomes another one's.</summary>
internal static class Migrator20
{
    private const string Rewards =
        "sales/active_sale | sales/finished_sale | strike_event/active_state/saved_reward | reward/pending_reward | progress_reward/unclaimed_progress_reward";

    private static readonly Dictionary<string, string> ReplacementBoosterTypes = new()
    {
        ["Tractor"] = "Shield",
        ["CharacterAccelerator"] = "Zen",
    };

    public static void MigrateTo21(XmlElement root)
    {
        // A missing attribute reads as an empty string, which is not in the table, so nothing is
        // written then.
        if (root.Child("advertisement") is { } advertisement
            && ReplacementBoosterTypes.TryGetValue(advertisement.GetAttribute("ad_booster_type"), out string? type))
        {
            advertisement.AddAttrValue("ad_booster_type", type);
        }

        XmlElement? boosters = root.Child("boosters");
        Replace(boosters.Child("boosters"), "booster", AddAmount);
        Replace(boosters.Child("unlimited_boosters"), "unlimited_booster", KeepLonger);
        Replace(boosters.Child("delayed_unlimited_boosters"), "delayed_unlimited_booster", KeepLonger);
        foreach (XmlElement reward in root.All(Rewards))
        {
            Replace(reward.Child("boosters"), "booster", AddAmount);
            Replace(reward.Child("unlimited_boosters"), "unlimited_booster", KeepLonger);
        }
    }

    /// <summary>A record is merged into that of the new booster. Where there is none, it becomes it.</summary>
    private static void Replace(XmlElement? list, string element, Action<XmlElement, XmlElement> merge)
    {
        foreach (XmlElement record in list.All(element))
        {
            if (!ReplacementBoosterTypes.TryGetValue(record.GetAttribute("type"), out string? type)) continue;
            // The lookup comes before the record takes its new type, or the record would find
            // itself. With no "Shield" in the list, the first of two "Tractor" records becomes it
            // and the second is merged into that: 2 and 3 give 5.
            XmlElement? known = list.Child(element, type, "type");
            record.Remove();
            if (known != null)
            {
                merge(known, record);
                continue;
            }
            record.AddAttrValue("type", type);
            list!.AppendChild(record);
        }
    }

    /// <summary>
    /// Only the amount is carried over: the other attributes of the known record stand.
    /// </summary>
    private static void AddAmount(XmlElement known, XmlElement record) => known.Increase("amount", record.Number("amount"));

    private static void KeepLonger(XmlElement known, XmlElement record)
    {
        // Times are not added up: one ending at 10:00 and one at 12:00 leave 12:00. The text is
        // copied as it was saved, so its format stays.
        if (TimeOf(record) > TimeOf(known)) known.AddAttrValue("time", record.GetAttribute("time"));
    }

    private static DateTime TimeOf(XmlElement record) => record.GetAttrValue("time", DateTime.MinValue);
}
