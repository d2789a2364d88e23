namespace Tillory.Core.Controller.State;

/// <summary>What we owe the player.</summary>
public sealed class CompensationControllerState : XmlNodeSerializable<CompensationControllerState>
{
    [Saved("compensation")] public List<RewardInfo> Compensations { get; private set; } = [];
}
