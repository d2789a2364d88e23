namespace Tillory.Common.Meta;

/// <summary>Shows how much of some goods there is: a crate comes for each piece, and goes with it. Its object is called after the goods.</summary>
public sealed class MetaSimpleStorageAnimationController : GameComponent, IMetaObjectPart, IUpdate
{
    private const string Empty = "empty", Idle = "idle", Appear = "appear", Disappear = "disappear";

    private readonly List<FigureView> _slots = [];

    /// <summary>What the building neither needs, makes nor sells has no place there.</summary>
    public void Init(PlaceableMetaObject thing, MetaCommonComponents town)
    {
        if (FindStorage(thing.ObjectState) is { } storage) Init(storage);
        else Node.Active = false;
    }

    public void Init(RuntimeMetaProductionInternalStorage storage)
    {
        if (_slots.Count == 0) Node.GetAllBelow(_slots, inactiveToo: true);
        for (int i = 0; i < _slots.Count; i++) _slots[i].Player.Play(i < storage.ResourceAmount ? Idle : Empty, loop: true);
        StopListening();
        Listen(storage.OnResourceAmountChanged, OnResourceAmountChanged);
    }

    public void Update()
    {
        foreach (FigureView slot in _slots) slot.TimeScale = MetaController.MetaGameplaySpeed;
    }

    private RuntimeMetaProductionInternalStorage? FindStorage(BaseRuntimeMetaPlacedObjectState? building) => building switch
    {
        RuntimeMetaPlacedMarketState market => market.InternalStorages.GetValueOrDefault(Node.Name),
        RuntimeMetaPlacedFactoryState factory when factory.ProducingResourceType == Node.Name => factory.ProductionLineStates[0].OutputInternalStorage,
        RuntimeMetaPlacedFactoryState factory => factory.InputInternalStorages.GetValueOrDefault(Node.Name),
        _ => null,
    };

    private void OnResourceAmountChanged((int Before, int Now) amount)
    {
        for (int i = Math.Min(amount.Before, _slots.Count) - 1; i >= amount.Now; i--) Take(_slots[i].Player);
        for (int i = amount.Before; i < Math.Min(amount.Now, _slots.Count); i++) Put(_slots[i].Player);
    }

    private static void Put(FigurePlayer slot)
    {
        slot.Play(Appear);
        slot.Queue(Idle, loop: true);
    }

    /// <summary>What is taken away while it still comes was never there.</summary>
    private static void Take(FigurePlayer slot)
    {
        if (slot.Current?.Name == Appear)
        {
            slot.Play(Empty, loop: true);
            return;
        }
        slot.Play(Disappear);
        slot.Queue(Empty, loop: true);
    }
}
