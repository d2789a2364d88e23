/*
 * Keeps the crates on a building's shelves in step with its stores. OnCreated pairs each storage
 * with the figures below the node named after its goods, and Update compares amount and crates
 * each frame, playing an animation only on a change.
 */
namespace Tillory.Gallery;

/// <summary>Shows a crate for each piece of goods that a building has in store.</summary>
public sealed class GoodsShow : Component, IUpdate
{
    private readonly List<(RuntimeMetaProductionInternalStorage Storage, List<FigureView> Slots)> _shelves = [];

    /// <summary>By the goods.</summary>
    public required IReadOnlyList<KeyValuePair<string, RuntimeMetaProductionInternalStorage>> Storages { get; init; }

    public void Update()
    {
        // Slots fill in order: with 2 pieces in store, slots 0 and 1 show a crate and slot 2
        // doesn't.
        foreach ((RuntimeMetaProductionInternalStorage storage, List<FigureView> slots) in _shelves)
            for (int i = 0; i < slots.Count; i++) Show(slots[i].Player, storage.ResourceAmount > i);
    }

    protected override void OnCreated()
    {
        foreach ((string goods, RuntimeMetaProductionInternalStorage storage) in Storages)
            if (Node.Find(goods) is { } shelf) _shelves.Add((storage, shelf.GetAllBelow<FigureView>()));
    }

    private static void Show(FigurePlayer slot, bool isThere)
    {
        // A crate that is still appearing counts as there, or its animation would start anew each
        // frame.
        bool wasThere = slot.Current?.Animation.Name is "appear" or "idle";
        if (isThere == wasThere) return;
        slot.Play(isThere ? "appear" : "disappear");
        slot.Queue(isThere ? "idle" : "empty", loop: true);
    }
}
