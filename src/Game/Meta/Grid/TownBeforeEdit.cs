namespace Tillory.Common.Meta;

/// <summary>
/// The town as it was before the player began to edit it: that is what saves hold until the edit is over. What the player is given or pays for
/// meanwhile counts at once, so it must change here too, or whoever quits has it twice or not at all. All that can change so is below.
/// </summary>
public sealed class TownBeforeEdit(MetaGridState saved)
{
    public MetaGridState Saved => saved;

    public void TakeCoins(string id, DateTime now)
    {
        MetaOrderLogicState? trade = saved.PlacedMarketStates.Find(market => market.Id == id)?.OrderLogicState
            ?? saved.PlacedFactoryStates.Find(factory => factory.Id == id)?.OrderLogicState;
        if (trade == null) return;
        trade.StoredCoins = 0;
        trade.SaveTime = now;
    }

    /// <summary>Work on a building was skipped, all of it or some.</summary>
    public void SkipWork(BaseRuntimeMetaPlacedObjectState building)
    {
        if (saved.PlacedObjectStates.FirstOrDefault(state => state.Id == building.Id) is { } before) building.WriteBuilding(before);
    }
}
