/*
 * Describes a town as plain text and sums, so that two moments of it can be compared with the
 * record's own equality. Of takes what the town owns, while FindLost compares what each building
 * keeps for people with what the people themselves say. Both sort their lists, since the order in
 * which a dictionary yields its entries carries no meaning here. Of is worked out at once, but
 * FindLost is a lazy query and reads the grid only while it is enumerated.
 */
namespace Tillory.Tests.Meta;

/// <summary>What a town has. Nothing of it may be lost or doubled when it is saved and loaded.</summary>
/// <param name="Goods">In storages and in hands.</param>
/// <param name="Coins">In shops and in the purse.</param>
/// <param name="People">Who is out, and for what.</param>
internal sealed record TownAudit(string Things, string Goods, int Coins, string People)
{
    /// <summary>
    /// Goods are summed by kind over storages and hands, so a courier who picks up 2 wheat changes
    /// nothing, and kinds with an amount of 0 are left out. In the same way coins may move from a
    /// shop to the purse without changing the sum.
    /// </summary>
    public static TownAudit Of(RuntimeMetaGridState grid) => new(
        List(grid.PlacedStates.Values.Select(static state => $"{state.Type} {state.Coords} {(state as BaseRuntimeMetaPlacedObjectState)?.IsFlipped}")),
        List(grid.PlacedStates.Values.SelectMany(static state => GetInputs(state).Concat(GetOutputs(state)))
            .Select(static storage => (Goods: storage.ResourceType, Amount: storage.ResourceAmount))
            .Concat(grid.ActiveCharacterStates.Values.Select(static person => (Goods: person.TransferResourceType, Amount: person.TransferResourceAmount)))
            .Where(static item => item.Amount > 0).GroupBy(static item => item.Goods)
            .Select(static goods => $"{goods.Key} {goods.Sum(static item => item.Amount)}")),
        grid.PlacedStates.Values.OfType<IMetaOrderProvider>().Sum(static shop => shop.OrderLogic?.StoredCoins ?? 0)
            + GameState.Instance.BalanceController.Soft,
        List(grid.ActiveCharacterStates.Values.Select(static person => $"{person.Id} {person.CurMode}")));

    /// <summary>The buildings that keep more or fewer places than there are people for.</summary>
    public static IEnumerable<string> FindLost(RuntimeMetaGridState grid) =>
        from place in grid.PlacedStates.Values.OfType<BaseRuntimeMetaProductionState>()
        let kept = DescribePlaces(place)
        let needed = DescribePeople(place, [.. grid.ActiveCharacterStates.Values])
        where kept != needed
        select $"{place.Type} {place.Coords} keeps {kept}, and needs {needed}";

    /// <summary>
    /// The building's side of the comparison. Whatever a building does not have counts as 0 or as
    /// an empty list, so a house without a queue is still comparable.
    /// </summary>
    private static string DescribePlaces(BaseRuntimeMetaProductionState place) => Describe(
        (place as RuntimeMetaPlacedHouseState)?.CouriersOut ?? (place as RuntimeMetaPlacedFactoryState)?.CouriersOut ?? 0,
        GetInputs(place).Sum(static storage => storage.ReservedAmount),
        (place as IMetaResourceProvider)?.QueueLogic?.ReservedPlaces ?? 0,
        (place as IMetaResourceProvider)?.QueueLogic?.GetState().QueuedCharacterIds ?? [],
        (place as IMetaCafe)?.CafeLogic?.PlaceStates.Where(static id => id != RuntimeMetaProviderCafeLogic.EmptyPlaceId) ?? []);

    /// <summary>
    /// The people's side. Somebody counts for the owner as a courier out, and for the destination
    /// by what they are doing. A courier who brings 2 wheat to a mill needs 1 courier out at the
    /// field and 2 reserved places at the mill; if the mill keeps 0, the two texts differ and
    /// FindLost reports it.
    /// </summary>
    private static string DescribePeople(BaseRuntimeMetaProductionState place, RuntimeMetaActiveCharacterState[] people)
    {
        RuntimeMetaActiveCharacterState[] comers = [.. people.Where(person => person.DestinationId == place.Id)];
        return Describe(
            people.Count(person => person.OwnerId == place.Id),
            comers.Where(static person => person.IsDelivering).Sum(static person => person.TransferResourceAmount),
            comers.Count(static person => !person.IsDelivering && person.IsTransferring),
            comers.Where(static person => person.IsWaitingInQueue).Select(static person => person.Id),
            comers.Where(static person => person.IsBeingInCafe).Select(static person => person.Id));
    }

    /// <summary>
    /// Both sides are written by this one method, so their texts differ only where the values do.
    /// The ids are sorted, which means that a changed order within the queue goes unnoticed.
    /// </summary>
    private static string Describe(int couriers, int awaited, int coming, IEnumerable<string> queue, IEnumerable<string> seats) =>
        $"{couriers} couriers out, {awaited} goods and {coming} customers on the way, queue [{List(queue)}], seats [{List(seats)}]";

    private static IEnumerable<RuntimeMetaProductionInternalStorage> GetInputs(BaseRuntimeMetaPlacedEntityState place) =>
        (place as RuntimeMetaPlacedMarketState)?.InternalStorages.Values ?? (place as RuntimeMetaPlacedFactoryState)?.InputInternalStorages.Values ?? [];

    private static IEnumerable<RuntimeMetaProductionInternalStorage> GetOutputs(BaseRuntimeMetaPlacedEntityState place) =>
        (place as RuntimeMetaPlacedFactoryState)?.ProductionLineStates.Select(static line => line.OutputInternalStorage) ?? [];

    /// <summary>
    /// Ordinal order does not depend on the culture of the machine. An empty list gives an empty
    /// text.
    /// </summary>
    private static string List(IEnumerable<string> items) => string.Join(", ", items.Order(StringComparer.Ordinal));
}
