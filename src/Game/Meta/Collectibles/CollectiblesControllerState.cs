/*
 * Holds one state per material, keyed by type in play and by name in the saved game, with Named
 * converting between the two. A state is created on first request and then shared, so changes made
 * to it are what gets saved.
 */
namespace Tillory.Core.Controller.State;

/// <summary>The player's building materials.</summary>
public sealed class CollectiblesControllerState : XmlNodeSerializable<CollectiblesControllerState>
{
    public Dictionary<CollectibleType, CollectibleState> CollectibleStates { get; private set; } = [];

    /// <summary>Materials that are no longer known are forgotten.</summary>
    [Saved("collectible")]
    private Dictionary<string, CollectibleState> Named
    {
        get => CollectibleStates.ToDictionary(static entry => entry.Key.ConvertToString(), static entry => entry.Value);
        // The saved keys are ignored; each state's own type becomes its key. ToDictionary throws
        // if a type comes twice.
        set => CollectibleStates = value.Values.Where(static state => state.CollectibleType != CollectibleType.Unknown)
            .ToDictionary(static state => state.CollectibleType);
    }

    public CollectibleState GetOrCreateCollectibleState(CollectibleType type)
    {
        if (!CollectibleStates.TryGetValue(type, out CollectibleState? state))
            CollectibleStates[type] = state = new CollectibleState { CollectibleType = type };
        return state;
    }
}
