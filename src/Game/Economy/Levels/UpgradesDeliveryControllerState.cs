/*
 * Holds the pending deliveries as one list and passes it whole to and from the "deliveries" entry
 * of the save.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The upgrades that are on their way.</summary>
public sealed class UpgradesDeliveryControllerState : XmlNodeSerializable<UpgradesDeliveryControllerState>
{
    public List<UpgradeDeliveryState> Deliveries { get; private set; } = [];

    public UpgradesDeliveryControllerState Load(XmlNode node)
    {
        // The lambda makes a blank delivery for each saved entry. The old list is replaced, so
        // references to it go stale.
        Deliveries = node.LoadNodeList("deliveries", static _ => new UpgradeDeliveryState());
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeList("deliveries", Deliveries);
}
