namespace Tillory.Core.Controller.State;

/// <summary>The upgrades that are on their way.</summary>
public sealed class UpgradesDeliveryControllerState : XmlNodeSerializable<UpgradesDeliveryControllerState>
{
    [Saved("deliveries")] public List<UpgradeDeliveryState> Deliveries { get; private set; } = [];
}
