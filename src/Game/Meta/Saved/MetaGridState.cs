/*
 * Keeps the saved records in one list per kind, each under its own element in the save. Add sorts
 * a placed object into its list by its runtime type, and PlacedObjectStates joins the four
 * building and decoration lists into a new collection at each call, so later additions don't show
 * in one already fetched. Roads don't share the base class of the others and are reached only
 * through their own list.
 */
namespace Tillory.Core.Controller.State;

/// <summary>What stands in the town and who walks through it.</summary>
public sealed class MetaGridState : XmlNodeSerializable<MetaGridState>
{
    /// <summary>The roads that every town begins with were laid. From then on they are the player's.</summary>
    [Saved("road_setup")] public bool InitialRoadSetup { get; set; }

    [Saved("active_character", In = "active_characters")] public List<MetaCharacterState> ActiveCharacterStates { get; private set; } = [];
    [Saved("house", In = "placed_houses")] public List<MetaPlacedHouseState> PlacedHouseStates { get; private set; } = [];
    [Saved("factory", In = "placed_factories")] public List<MetaPlacedFactoryState> PlacedFactoryStates { get; private set; } = [];
    [Saved("market", In = "placed_markets")] public List<MetaPlacedMarketState> PlacedMarketStates { get; private set; } = [];
    [Saved("road", In = "placed_roads")] public List<MetaPlacedRoadState> PlacedRoadStates { get; private set; } = [];
    [Saved("decor", In = "placed_decors")] public List<MetaPlacedDecorState> PlacedDecorStates { get; private set; } = [];

    /// <summary>Everything but roads.</summary>
    public IEnumerable<BaseMetaPlacedObjectState> PlacedObjectStates =>
        [.. PlacedHouseStates, .. PlacedFactoryStates, .. PlacedMarketStates, .. PlacedDecorStates];

    /// <summary>
    /// Matches the four kinds below; anything else, null included, falls through without an error
    /// and is not stored. A new kind needs its own list, a case here and a place in
    /// PlacedObjectStates. Ids are not compared, so adding a record twice stores it twice.
    /// </summary>
    public void Add(BaseMetaPlacedObjectState state)
    {
        switch (state)
        {
            case MetaPlacedHouseState house:
                PlacedHouseStates.Add(house);
                break;
            case MetaPlacedFactoryState factory:
                PlacedFactoryStates.Add(factory);
                break;
            case MetaPlacedMarketState market:
                PlacedMarketStates.Add(market);
                break;
            case MetaPlacedDecorState decor:
                PlacedDecorStates.Add(decor);
                break;
        }
    }
}
