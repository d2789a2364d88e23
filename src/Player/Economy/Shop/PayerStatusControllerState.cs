namespace Tillory.Core.Controller.State;

/// <summary>Where the player stood when they first paid.</summary>
public sealed class PayerStatusControllerState : XmlNodeSerializable<PayerStatusControllerState>
{
    [Saved("start_farm_name")] public string PayerSetFarmName { get; set; } = "";

    /// <summary>The next level has moved on to another farm since.</summary>
    [Saved("moved")] public bool PayerMovedFromStartFarm { get; set; }
}
