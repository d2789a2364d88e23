/*
 * Runs one building that makes goods on production lines fed from shared ingredient storages, and
 * hands them out in one of two ways. A café serves its product through the queue, café and order
 * logic; other buildings send it off with couriers, one product each. A Tick moves the lines
 * first, then the café parts, then tries to send a courier. RegisterActiveCharacter counts a
 * courier as out, and FinishTransfer gives the place back. Both the constructor and a config
 * update go through SetUpProduction, which reads the current _info.
 */
namespace Tillory.Common.Meta;

/// <summary>A field, a stable or a workshop. Couriers carry what it makes to whoever has room for it; in a café people come to eat it.</summary>
public sealed class RuntimeMetaPlacedFactoryState
    : BaseRuntimeMetaReceiverState, IMetaResourceProvider, IMetaCharacterOwner, IMetaCafe, IMetaOrderProvider
{
    private readonly Subscriptions _subscriptions = new();
    private readonly List<RuntimeMetaFactoryProductionLineState> _lines = [];

    /// <summary>The last one sets out first.</summary>
    private readonly List<RuntimeMetaActiveCharacterState> _waitingCouriers = [];

    private MetaFactoryInfo _info;

    public RuntimeMetaPlacedFactoryState(
        MetaPlacedFactoryState saved, MetaFactoryInfo info, RuntimeMetaGridState grid, BalanceController balance, MetaController town, TimeController time)
        : base(saved, info, grid, town, time)
    {
        _info = info;
        SetUpProduction(saved);
        // This is settled once: IsCafe looks at CafeLogic, so a later config update can change
        // CafeInfo but cannot turn a workshop into a café or back.
        if (info.CafeInfo != null)
        {
            QueueLogic = new RuntimeMetaProviderQueueLogic(this, saved.CafeQueueLogicState, grid);
            CafeLogic = new RuntimeMetaProviderCafeLogic(saved.CafePlaceStates, info.CafeInfo.Places, grid);
            OrderLogic = new RuntimeMetaOrderLogic(saved.OrderLogicState, this, grid, balance, town, time);
        }
        _subscriptions.Add(town.OnMetaConfigsUpdated, OnConfigsUpdated);
        _subscriptions.Add(grid.OnActiveCharacterStateRemoved, OnCharacterRemoved);
    }

    /// <summary>A road leads from here to the main road.</summary>
    public bool IsActive => IsConnectedToMainRoad;

    public EventBus<bool> OnIsActiveChanged => OnIsConnectedToMainRoadChanged;

    public bool IsCafe => CafeLogic != null;
    public MetaFactoryCafeInfo? CafeInfo => _info.CafeInfo;
    public int TotalCouriers => _info.Couriers;

    /// <summary>Of <see cref="TotalCouriers"/>.</summary>
    public int CouriersOut { get; private set; }

    public string ProducingResourceType => _info.ProductionInfo.Produce;
    public IReadOnlyList<MetaFactoryProductionIngredientInfo> IngredientInfos => _info.ProductionInfo.IngredientInfos;

    /// <summary>By ingredient.</summary>
    public IReadOnlyDictionary<string, RuntimeMetaProductionInternalStorage> InputInternalStorages => Storages;

    public IReadOnlyList<RuntimeMetaFactoryProductionLineState> ProductionLineStates => _lines;

    /// <summary>With what is being made.</summary>
    public override int TotalOutputResourceAmount
    {
        get
        {
            // A line reserves room for the product it has in work, so 2 finished and 1 in work
            // give 3. FindReceiver weighs this number when it compares receivers.
            int sum = TotalRealOutputResourceAmount;
            foreach (RuntimeMetaFactoryProductionLineState line in _lines) sum += line.OutputInternalStorage.ReservedAmount;
            return sum;
        }
    }

    /// <summary>Without what is being made.</summary>
    public int TotalRealOutputResourceAmount
    {
        get
        {
            int sum = 0;
            foreach (RuntimeMetaFactoryProductionLineState line in _lines) sum += line.OutputInternalStorage.ResourceAmount;
            return sum;
        }
    }

    public IReadOnlyList<string> ProvidedResourceTypes => IsCafe ? [ProducingResourceType] : [];
    public RuntimeMetaProviderQueueLogic? QueueLogic { get; }
    public RuntimeMetaProviderCafeLogic? CafeLogic { get; }
    public RuntimeMetaOrderLogic? OrderLogic { get; }
    public bool IsAcceptingCustomers => IsReady && QueueLogic is { IsQueueFull: false };
    public bool CanAcceptOrders => IsCafe && IsReady && IsConnectedToMainRoad;

    /// <summary>
    /// Couriers who wait by the road count as out too: with 2 couriers in total and both waiting,
    /// no third is made.
    /// </summary>
    private bool HasFreeCourier => CouriersOut < TotalCouriers;

    public override void PostLoad()
    {
        OrderLogic?.PostLoad();
        CafeLogic?.PostLoad();
        QueueLogic?.PostLoad();
    }

    public override void OnDestroy() => OrderLogic?.ApplyStoredCoins();

    public override void StopListening()
    {
        base.StopListening();
        _subscriptions.End();
        QueueLogic?.StopListening();
    }

    public override void Tick(float tickTime)
    {
        foreach (RuntimeMetaFactoryProductionLineState line in _lines) line.ProductionTick(tickTime);
        QueueLogic?.Tick();
        OrderLogic?.Tick(tickTime);
        // The production controller sets CanStartTransfer at the start of each step, and the first
        // courier who leaves with a destination clears it, so later factories have to wait for
        // another step. Waiting couriers go before new ones. The lines have ticked already, so a
        // product finished just now can leave at once.
        if (!IsCafe && Grid.CanStartTransfer && (TrySendWaitingCourier() || TrySendNewCourier())) Grid.CanStartTransfer = false;
    }

    public override void TryResetProduction()
    {
        // Its couriers have heard that it was lifted, and do not come back.
        CouriersOut = 0;
        // OnCharacterRemoved takes couriers off the list as they leave the grid, so whoever is
        // still here is logged and then dropped.
        if (_waitingCouriers.Count > 0) Log.TraceError(FarmLogTag.Meta, "Registered waiting couriers present when disconnecting factory");
        _waitingCouriers.Clear();
        // Finished products stay in the output storages; a line drops only what it has in work.
        foreach (RuntimeMetaFactoryProductionLineState line in _lines) line.TryResetProduction();
        QueueLogic?.TryResetProduction();
        CafeLogic?.ForceEmptyCafe();
    }

    /// <summary>
    /// Outputs are saved by the position of their line, and SetUpProduction reads them back by the
    /// same index. A product in work is not saved, because the state of a storage leaves
    /// reservations out.
    /// </summary>
    public override MetaPlacedFactoryState GetMetaPlacedObjectState() => EnrichBaseState(new MetaPlacedFactoryState
    {
        InputInternalStorageStates = GetStorageStates(),
        OutputInternalStorageStates = _lines.ConvertAll(static line => line.OutputInternalStorage.GetState()),
        OrderLogicState = OrderLogic?.GetState(),
        CafePlaceStates = CafeLogic?.GetState() ?? [],
        CafeQueueLogicState = QueueLogic?.GetState(),
    });

    public bool IsProvidingResource(string resource) => IsCafe && resource == ProducingResourceType;

    public bool CanProvideAny(string resource)
    {
        if (CafeLogic != null) return CafeLogic.HasEmptyPlaces && FindOutput(resource) != null;
        Log.TraceError(FarmLogTag.Meta, "Unexpected scenario: checking CanProvideAny for non-cafe factory");
        return false;
    }

    public bool TryTakeResource(string resource)
    {
        if (!CanProvideAny(resource)) return false;
        TakeResource(resource);
        return true;
    }

    public void TakeResource(string resource)
    {
        if (FindOutput(resource) is { } output) output.Take(resource, 1);
        else Log.TraceErrorFormat(FarmLogTag.Meta, "Can't take resource '{0}'", resource);
    }

    public void RegisterActiveCharacter(RuntimeMetaActiveCharacterState character)
    {
        // Counts whoever is registered, waiting or not. FinishTransfer takes one off again.
        CouriersOut++;
        if (character.IsWaitingForOrder) _waitingCouriers.Add(character);
    }

    /// <summary>What has no room here any more is lost.</summary>
    public void FinishTransfer(string resource, int amount)
    {
        CouriersOut--;
        // It may make something else by now.
        if (resource != ProducingResourceType) return;
        foreach (RuntimeMetaFactoryProductionLineState line in _lines)
        {
            // Fills the lines in order: 3 returned products with 1 and 5 free places put 1 in the
            // first line and 2 in the second. Once amount is 0 the part is 0 too, and the check
            // below skips the rest before the storage would log an invalid amount.
            int part = Math.Min(amount, line.OutputInternalStorage.FreePlaces);
            if (part <= 0 || !line.OutputInternalStorage.CanReserveInput(resource, part)) continue;
            line.OutputInternalStorage.Put(resource, part);
            amount -= part;
        }
    }

    private RuntimeMetaProductionInternalStorage? FindOutput(string resource)
    {
        foreach (RuntimeMetaFactoryProductionLineState line in _lines)
            if (line.OutputInternalStorage.Contains(resource, 1)) return line.OutputInternalStorage;
        return null;
    }

    private bool TrySendWaitingCourier()
    {
        if (_waitingCouriers.Count == 0) return false;
        // Only this one is tried in a tick. If nobody has room for its goods, those who wait
        // behind it are not looked at.
        RuntimeMetaActiveCharacterState courier = _waitingCouriers[^1];
        if (FindReceiver(courier.TransferResourceType) is not { } receiver)
        {
            // The configs have changed the product: who waited on with the old one would be missing for the new.
            if (courier.TransferResourceType != ProducingResourceType) courier.DropGoods();
            return false;
        }
        _waitingCouriers.Remove(courier);
        courier.StartDelivery(receiver.Id);
        return true;
    }

    private bool TrySendNewCourier()
    {
        if (!HasFreeCourier || _lines.FindLast(static line => !line.OutputInternalStorage.IsEmpty)?.OutputInternalStorage is not { } output) return false;
        // Kept before Take, which clears the storage's ResourceType when the last product leaves
        // and nothing is reserved.
        string resource = output.ResourceType;
        IMetaResourceReceiver? receiver = FindReceiver(resource);
        // The product leaves even when nobody wants it yet. Its courier then waits by the road,
        // and the line has room to go on.
        output.Take(resource, 1);
        Grid.AddActiveCharacter(receiver != null
            ? RuntimeMetaActiveCharacterState.CreateFactoryDeliveringCourier(Id, receiver.Id, resource, 1, Grid, Town)
            : RuntimeMetaActiveCharacterState.CreateFactoryWaitingCourier(Id, FindWaitingPlace(), resource, 1, Grid, Town));
        // A courier who only goes to wait does not use up the step's one transfer.
        return receiver != null;
    }

    /// <summary>Who is near and has little of it.</summary>
    private IMetaResourceReceiver? FindReceiver(string resource)
    {
        IMetaResourceReceiver? best = null;
        int bestScore = int.MaxValue, bestSize = int.MaxValue;
        foreach (IMetaResourceReceiver receiver in Grid.GetReceivers(resource))
        {
            // The factory may use its own product as an ingredient, but it never delivers to
            // itself.
            if (receiver == this || !receiver.CanReserveInput(resource, 1) || !receiver.IsReady) continue;
            int size = Grid.GetPathSize(Id, receiver.Id);
            if (size == RuntimeMetaGridState.NoPath) continue;
            // The lowest score wins. A path of 4 to a receiver with 2 products scores 4 * 3 = 12
            // and loses to a path of 10 to one with none, 10 * 1 = 10. The + 1 keeps distance in
            // play when the amount is 0. For a factory the amount is its own output, not its stock
            // of the ingredient.
            int score = size * (receiver.TotalOutputResourceAmount + 1);
            // On equal scores the shorter path wins, and if that is equal too, the later receiver.
            if (score > bestScore || (score == bestScore && size > bestSize)) continue;
            best = receiver;
            bestScore = score;
            bestSize = size;
        }
        return best;
    }

    /// <summary>The last door with a road that leads to the main road. Without one, no time passes here.</summary>
    private GridCoords FindWaitingPlace()
    {
        // The loop has no lower bound of its own. It relies on the production controller, which
        // ticks only buildings connected to the main road.
        int door = Entrances.Count - 1;
        while (!Grid.IsConnectedRoad(Coords + Entrances[door])) door--;
        return Coords + Entrances[door];
    }

    private void OnCharacterRemoved(RuntimeMetaActiveCharacterState character) => _waitingCouriers.Remove(character);

    private void OnConfigsUpdated()
    {
        // Without a usable product the old _info and the lines stay as they are.
        if (!Town.TryGetFactoryInfo(Type, out MetaFactoryInfo? info) || info.ProductionInfo.Produce.Length == 0)
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "Factory '{0}' production info is null", Type);
            return;
        }
        _info = info;
        // The empty state means that added lines and storages start with nothing, while lines that
        // stay keep their goods if the product is the same.
        SetUpProduction(new MetaPlacedFactoryState());
        Grid.ForgetReceivers();
    }

    /// <param name="saved">Gives new storages and lines what was in them.</param>
    private void SetUpProduction(MetaPlacedFactoryState saved)
    {
        MetaFactoryProductionInfo production = _info.ProductionInfo;
        if (production.Time <= TimeDelta.Zero)
            Log.TraceErrorFormat(FarmLogTag.Meta, "'{0}' makes nothing: its production needs a time above 0", Type);
        // Ingredients come before lines: a line looks each one up by name in the shared Storages,
        // and a missing name would throw.
        foreach (MetaFactoryProductionIngredientInfo ingredient in production.IngredientInfos)
            AddStorage(ingredient.Name, ingredient.InputMax, saved.InputInternalStorageStates);
        _lines.ForEach(line => line.UpdateProductionInfo(production));
        // With 3 lines and a new count of 2, the last line goes, along with what is in it. In the
        // constructor the list is still empty, so this and the update above do nothing.
        if (_lines.Count > production.ProductionLines) _lines.RemoveRange(production.ProductionLines, _lines.Count - production.ProductionLines);
        for (int i = _lines.Count; i < production.ProductionLines; i++)
            _lines.Add(new(Storages, saved.OutputInternalStorageStates.ElementAtOrDefault(i) ?? new MetaInternalStorageState(), production));
    }
}
