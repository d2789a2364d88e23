/*
 * Moves players who stand at the end of the farms to "Province" and gathers the queues of the town
 * into one element per building. MigrateTo23 does both independently, so an error logged for the
 * progress does not keep the queues from being joined. EndOnProvince tells those who had already
 * finished from those who only now count as finished, and just the latter get the endless mark and
 * the stamp.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>All farms have the same last one again: whoever has reached the last farm of their test group plays endlessly from now on.</summary>
internal static class Migrator22
{
    public static void MigrateTo23(XmlElement root)
    {
        root.Child("upgrades")?.AddAttrValue("need_migrate", true);
        if (root.Child("progress") is { } progress) EndOnProvince(root, progress);
        else Log.TraceError(FarmLogTag.Migrator22, "Progress node is null");

        XmlElement? meta = root.Child("meta");
        foreach (XmlElement market in meta.Child("placed_markets").All("market")) JoinQueue(market, "queue");
        foreach (XmlElement factory in meta.Child("placed_factories").All("factory")) JoinQueue(factory, "cafe_queue");
    }

    private static void EndOnProvince(XmlElement root, XmlElement progress)
    {
        if (progress.IsSet("last_level_won"))
        {
            progress.MoveTo("Province", 59);
            return;
        }
        if (root.Child("ab_tests") is not { } tests)
        {
            Log.TraceError(FarmLogTag.Migrator22, "No AB tests node");
            return;
        }
        // The swapped test value makes "Animal" the last farm. Another value, or no such test,
        // means "Greece".
        bool isSwapped = tests.Child("active_test", "animal_greece_swap")?.GetAttribute("value") == "swapped_animal_greece";
        // The level does not matter: being on the last farm at all is enough.
        if (progress.GetAttribute("farm") != (isSwapped ? "Animal" : "Greece")) return;
        progress.AddAttrValue("last_level_won", true);
        progress.MoveTo("Province", 59);
        progress.GetOrAdd("endless").AddAttrValue("need_migrate", true);
        if (root.Child("update") != null) root.StampUpdate("0.27.0", "0270_endless_migrate");
        else Log.TraceError(FarmLogTag.Migrator22, "Update node is null");
    }

    /// <summary>Everybody who waits had an element of their own. Now all stand in one.</summary>
    private static void JoinQueue(XmlElement building, string element)
    {
        XmlElement[] places = building.All(element);
        // Entries with the ids "a", "" and "b" become one element with "a" and "b", in the same
        // order. If nobody waits, the building is left with no queue element.
        string[] characters = [.. places.Select(place => place.GetAttribute("id")).Where(id => id.Length > 0)];
        foreach (XmlElement place in places) place.Remove();
        if (characters.Length > 0) building.AddChild(element).SaveNodeList("characters", "character", characters);
    }
}
