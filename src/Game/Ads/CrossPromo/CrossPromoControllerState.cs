namespace Tillory.Core.Controller.State;

/// <summary>What the promotion of our other games remembers, as its own text.</summary>
public sealed class CrossPromoControllerState : XmlNodeSerializable<CrossPromoControllerState>
{
    [Saved("cross_promo_system_state")] public string CrossPromoSystemState { get; set; } = "";
}
