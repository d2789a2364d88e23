/*
 * Rewrites the town under "meta" for a new map and marks the endless progress for conversion.
 * MigrateTo22 moves or removes the buildings first, then clears the people out of those that are
 * left, lays the roads from nothing and opens the zones. The tables at the top define the new map,
 * and an id must be in the coordinates table for its building to survive. The endless part and the
 * town part do not depend on each other, and the comics are handled in either case.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>The town is laid out anew: what the player has built moves to its new place. The endless farms are put into a new order.</summary>
internal static class Migrator21
{
    /// <summary>They stand from the beginning.</summary>
    private static readonly string[] MetaRemainingBuildings = ["MainHouse", "Barn", "House_0_0", "House_1_0", "WheatField_0", "Mill", "ChickenCoop"];

    /// <summary>
    /// No two ids share a cell. Each id in MetaRemainingBuildings needs an entry here, because Move
    /// removes a building it finds no cell for.
    /// </summary>
    private static readonly Dictionary<string, (int X, int Y)> MetaBuildingIdToNewCoords = new()
    {
        ["MainHouse"] = (7, 3),
        ["Barn"] = (17, 1),
        ["House_0_0"] = (2, -2),
        ["House_0_1"] = (7, -2),
        ["House_0_2"] = (20, -2),
        ["House_0_3"] = (17, -12),
        ["House_0_4"] = (20, -16),
        ["House_1_0"] = (20, -4),
        ["House_1_1"] = (4, -2),
        ["House_1_2"] = (17, -10),
        ["House_1_3"] = (20, -14),
        ["House_1_4"] = (17, -16),
        ["WheatField_0"] = (9, -3),
        ["WheatField_1"] = (5, -11),
        ["WheatField_2"] = (20, -11),
        ["Mill"] = (16, -7),
        ["Bakery"] = (13, -3),
        ["CowBarn_0"] = (16, -3),
        ["CowBarn_1"] = (9, -16),
        ["CheeseDairy"] = (13, -7),
        ["TomatoField"] = (20, -7),
        ["BurgerShop"] = (7, -7),
        ["ChickenCoop"] = (2, -12),
        ["Butchery"] = (2, -16),
        ["PigBarn"] = (5, -16),
        ["OilMill"] = (14, -16),
        ["AlphaMarket"] = (2, -7),
        ["BetaMarket"] = (9, -12),
        ["SunflowerField"] = (14, -11),
    };

    /// <summary>Straight pieces, from the first cell to the last.</summary>
    private static readonly (int FirstX, int FirstY, int LastX, int LastY)[] MetaAddRoads =
    [
        (1, -14, 1, -17),
        (2, -17, 23, -17),
        (8, -9, 8, -16),
        (13, -9, 13, -16),
        (19, -9, 19, -16),
        (20, -8, 22, -8),
        (23, -1, 23, -16),
    ];

    /// <summary>
    /// Each pair is a list under "meta" and the element name of its entries. Buildings in other
    /// lists are not touched by MoveBuildings.
    /// </summary>
    private static readonly (string List, string Element)[] BuildingLists = [("placed_houses", "house"), ("placed_factories", "factory"),
        ("placed_markets", "market")];
    private static readonly string[] Zones = ["Zone1", "Zone2", "Zone3"];

    public static void MigrateTo22(XmlElement root)
    {
        // Only players who have finished the farms have endless progress to convert.
        if (root.Child("progress") is { } progress && progress.IsSet("last_level_won")) RebuildEndless(root, progress);
        if (root.Child("meta") is { } meta)
        {
            MoveBuildings(meta);
            if (meta.Child("active_characters") is { } characters) SendAway(meta, characters);
            if (meta.Child("placed_roads") is { } roads) LayRoads(roads);
            UnlockZones(meta);
        }
        root.SkipComicsUnlessNew();
    }

    private static void RebuildEndless(XmlElement root, XmlElement progress)
    {
        if (progress.Child("endless") is not { } endless)
        {
            Log.TraceError(FarmLogTag.Migrator21, "No endless state node");
            return;
        }
        // The old farm name is kept in an attribute of its own, and need_migrate marks the node as
        // not yet converted.
        endless.AddAttrValue("config_farm_name", endless.GetAttribute("farm"));
        endless.AddAttrValue("need_migrate", true);
        // This "endless" node lies directly under the root and is not the one inside the progress.
        // The stamp is set just for players who had suns to lose.
        if (root.Child("endless") is not { } endlessEvent || endlessEvent.Number("suns") <= 0) return;
        endlessEvent.AddAttrValue("suns", 0);
        root.StampUpdate("0.25.0", "0250_endless_migrate");
    }

    private static void MoveBuildings(XmlElement meta)
    {
        // What counts as restored is read from restoration_objects, not from the buildings
        // themselves.
        string[] restored = [.. meta.Child("restoration_objects").All("name").Where(IsRestored).Select(building => building.GetAttribute("name"))];
        foreach ((string list, string element) in BuildingLists)
        {
            foreach (XmlElement building in meta.Child(list).All(element))
            {
                string id = building.GetAttribute("id");
                // A standing building stays even if it was not restored. Nothing is created here:
                // an id that is in no list does not appear on the new map.
                if (restored.Contains(id) || MetaRemainingBuildings.Contains(id)) Move(building, id);
                else building.Remove();
            }
        }
    }

    /// <summary>
    /// "MainHouse" is left out here but is kept through MetaRemainingBuildings.
    /// </summary>
    private static bool IsRestored(XmlElement building) => building.GetAttribute("name") != "MainHouse" && building.Child("step").IsSet("unlock_shown");

    private static void Move(XmlElement building, string id)
    {
        if (!MetaBuildingIdToNewCoords.TryGetValue(id, out (int X, int Y) cell))
        {
            Log.TraceErrorFormat(FarmLogTag.Migrator21, "No new coords for meta building '{0}'", id);
            building.Remove();
            return;
        }
        building.AddAttrValue("x", cell.X);
        building.AddAttrValue("y", cell.Y);
        building.AddAttrValue("building_complete", true);
    }

    /// <summary>Nobody walks, waits or sits where there was a building.</summary>
    private static void SendAway(XmlElement meta, XmlElement characters)
    {
        // The ids are read before RemoveAll, which empties the node. They are needed afterwards to
        // find the places these characters held.
        string[] ids = [.. characters.All("active_character").Select(character => character.GetAttribute("id"))];
        characters.RemoveAll();
        foreach (XmlElement queue in meta.All("placed_markets/market/queue | placed_factories/factory/cafe_queue").Where(IsAway)) queue.Remove();
        // A queue entry is removed whole, but a seat belongs to its building, so it stays and only
        // its occupant is replaced.
        foreach (XmlElement seat in meta.All("placed_factories/factory/cafe_place").Where(IsAway)) seat.AddAttrValue("id", "_None");

        bool IsAway(XmlElement place) => ids.Contains(place.GetAttribute("id"));
    }

    private static void LayRoads(XmlElement roads)
    {
        // Old roads go completely, as they fit the old places of the buildings.
        roads.RemoveAll();
        foreach ((int firstX, int firstY, int lastX, int lastY) in MetaAddRoads)
        {
            // X runs upwards and y downwards, so a piece must have FirstX <= LastX and FirstY >=
            // LastY, or nothing is laid. The piece (1, -14, 1, -17) gives 4 roads, and (2, -17,
            // 23, -17) gives 22. The pieces do not overlap, so no cell gets two roads.
            for (int x = firstX; x <= lastX; x++)
                for (int y = firstY; y >= lastY; y--) LayRoad(roads, x, y);
        }
    }

    private static void LayRoad(XmlElement roads, int x, int y)
    {
        XmlElement road = roads.AddChild("road");
        // Each cell is a road with a new id of its own, so two runs over the same save give
        // different ids.
        road.AddAttrValue("id", Guid.NewGuid().ToString());
        road.AddAttrValue("type", "DirtRoad");
        road.AddAttrValue("x", x);
        road.AddAttrValue("y", y);
    }

    private static void UnlockZones(XmlElement meta)
    {
        XmlElement regions = meta.AddChild("unlocked_regions");
        foreach (string zone in Zones)
        {
            // The element is itself called "name" and carries the zone in an attribute of that
            // name, and unlock_shown is set with it.
            XmlElement region = regions.AddChild("name");
            region.AddAttrValue("name", zone);
            region.AddAttrValue("unlock_shown", true);
        }
    }
}
