/*
 * Counts the player's materials in Saved, by type, and tells listeners when a count changes.
 * AddCollectible and SubtractCollectible check their own arguments and then go through
 * SetCollectibleAmount, which writes the amount, fires the event and asks the owner to save.
 * PostLoad takes the same way for first gifts, so these are announced too. Bad arguments are
 * logged and change nothing.
 */
namespace Tillory.Core.Controller;

/// <summary>The player's building materials.</summary>
public sealed class CollectiblesController(ISavedGame owner, MetaController meta) : RecordController<CollectiblesControllerState>(owner)
{
    public override string Name => "collectibles";

    public EventBus<CollectibleAmountChanged> OnCollectibleAmountChanged { get; } = new();

    public IReadOnlyDictionary<CollectibleType, CollectibleState> AllCollectibleStates => Saved.CollectibleStates;

    /// <summary>Each material comes with a first gift, as soon as the town knows it.</summary>
    public override void PostLoad()
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        foreach (CollectibleType type in BaseEnumFactory<CollectibleType>.GetValues())
        {
            if (type == CollectibleType.Unknown) continue;
            CollectibleState state = Saved.GetOrCreateCollectibleState(type);
            // Without a config the flag stays false, so the gift is still due at a later load.
            if (state.InitialGiven || meta.GetCollectibleInfo(type) is not { } info) continue;
            if (info.InitialAmount > 0) AddCollectible(type, info.InitialAmount);
            state.InitialGiven = true;
            // Needed even after AddCollectible: with an InitialAmount of 0 nothing else would ask
            // for the flag to be saved.
            Owner.Save();
        }
    }

    public int GetCollectibleAmount(CollectibleType type) => IsKnown(type) ? GetAmount(type) : 0;

    public void AddCollectible(CollectibleType type, int amount)
    {
        if (!IsKnown(type)) return;
        // Adding in long keeps the sum from wrapping: 2147483000 + 1000 becomes 2147483647, not a
        // negative number. An amount of 0 counts as an error here, while subtracting 0 is allowed.
        if (amount > 0) SetCollectibleAmount(type, int.CreateSaturating((long)GetAmount(type) + amount));
        else Log.TraceErrorFormat(FarmLogTag.Collectibles, "Invalid add collectible amount '{0}'", amount);
    }

    /// <summary>
    /// Too little in stock is a plain false; only an unknown type or a negative amount is logged.
    /// </summary>
    public bool CanSubtractCollectible(CollectibleType type, int amount) => IsKnown(type) && IsValidSubtraction(amount) && GetAmount(type) >= amount;

    public void SubtractCollectible(CollectibleType type, int amount)
    {
        if (!IsKnown(type) || !IsValidSubtraction(amount)) return;
        if (GetAmount(type) >= amount) SetCollectibleAmount(type, GetAmount(type) - amount);
        else Log.TraceErrorFormat(FarmLogTag.Collectibles, "Can't subtract collectible '{0}' amount '{1}'", type.ConvertToString(), amount);
    }

    public void SetCollectibleAmount(CollectibleType type, int amount)
    {
        if (!IsKnown(type)) return;
        if (amount < 0)
        {
            Log.TraceErrorFormat(FarmLogTag.Collectibles, "Invalid set collectible '{0}' amount '{1}'", type.ConvertToString(), amount);
            return;
        }
        if (amount == GetAmount(type)) return;
        Saved.GetOrCreateCollectibleState(type).Amount = amount;
        // Fired after the write, so a listener that asks for the amount gets the new one.
        OnCollectibleAmountChanged.Fire(new CollectibleAmountChanged(type, amount));
        Owner.Save();
    }

    private int GetAmount(CollectibleType type) => Saved.CollectibleStates.GetValueOrDefault(type)?.Amount ?? 0;

    private static bool IsKnown(CollectibleType type)
    {
        if (type != CollectibleType.Unknown) return true;
        Log.TraceErrorFormat(FarmLogTag.Collectibles, "Unsupported collectible type '{0}'", type.ConvertToString());
        return false;
    }

    private static bool IsValidSubtraction(int amount)
    {
        if (amount >= 0) return true;
        Log.TraceErrorFormat(FarmLogTag.Collectibles, "Invalid sub collectible amount '{0}'", amount);
        return false;
    }
}
