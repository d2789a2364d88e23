namespace Tillory.Common.Meta;

/// <summary>Shows how much of some goods there is: a crate comes for each piece, and goes with it. Its object is called after the goods.</summary>
public sealed class MetaSimpleStorageAnimationController : MetaObjectPart<BaseRuntimeMetaReceiverState>, IUpdate
{
    private const string Empty = "empty", Idle = "idle", Appear = "appear", Disappear = "disappear";

    private readonly List<FigureView> _slots = [];

    public void Update()
    {
        foreach (FigureView slot in _slots) slot.TimeScale = MetaController.MetaGameplaySpeed;
    }

    protected override void Begin()
    {
        if (State.FindStorage(Node.Name) is not { } storage)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "No storage view for resource '{0}'", Node.Name);
            return;
        }
        Node.GetAllBelow(_slots, inactiveToo: true);
        for (int i = 0; i < _slots.Count; i++) _slots[i].Player.Play(i < storage.ResourceAmount ? Idle : Empty, loop: true);
        Listen(storage.OnResourceAmountChanged, OnResourceAmountChanged);
    }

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
