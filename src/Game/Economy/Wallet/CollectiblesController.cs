/*
 * Answers from the saved state whether the player can pay an amount of a building material,
 * without changing that state.
 */
using Tillory.Common.Meta;

namespace Tillory.Core.Controller;

/// <summary>The player's building materials.</summary>
public sealed class CollectiblesController(GameState owner, MetaController meta) : RecordController<CollectiblesControllerState>(owner)
{
    public override string Name => "collectibles";

    /// <summary>
    /// A negative amount is refused, and so is a type without a record, even for 0. With 5 in
    /// store, 5 passes and 6 does not.
    /// </summary>
    public bool CanSubtractCollectible(CollectibleType type, int amount) =>
        amount >= 0 && Saved.CollectibleStates.TryGetValue(type, out CollectibleState? state) && state.Amount >= amount;

    public void SubtractCollectible(CollectibleType type, int amount) { }

    public void AddCollectible(CollectibleType type, int amount) { }
}
