/*
 * Maps each material type to its state and stores the entries as named "collectible" nodes. The
 * key must equal the type inside the state, which is set at construction and cannot change later.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The player's building materials.</summary>
public sealed class CollectiblesControllerState : XmlNodeSerializable<CollectiblesControllerState>
{
    public Dictionary<CollectibleType, CollectibleState> CollectibleStates { get; } = [];

    public CollectibleState GetOrCreateCollectibleState(CollectibleType type)
    {
        // The new state is stored as well as returned, so later calls give the same object.
        if (!CollectibleStates.TryGetValue(type, out CollectibleState? state)) CollectibleStates[type] = state = new CollectibleState(type);
        return state;
    }

    public CollectiblesControllerState Load(XmlNode node)
    {
        CollectibleStates.Clear();
        foreach (CollectibleState state in node.LoadNodeDict("collectible",
            static name => new CollectibleState(BaseEnumFactory<CollectibleType>.Parse(name))).Values)
        {
            // A material whose name gives Unknown is dropped, so the next save no longer holds it.
            if (state.CollectibleType != CollectibleType.Unknown) CollectibleStates.Add(state.CollectibleType, state);
        }
        return this;
    }

    public void Save(XmlElement element) =>
        element.SaveNodeDict("collectible", CollectibleStates.Select(static entry => KeyValuePair.Create(entry.Key.ConvertToString(), entry.Value)));
}
