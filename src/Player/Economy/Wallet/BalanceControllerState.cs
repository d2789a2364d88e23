namespace Tillory.Core.Controller.State;

/// <summary>The money in the saved game.</summary>
public sealed class BalanceControllerState : XmlNodeSerializable<BalanceControllerState>
{
    [Saved("soft")] public int Soft { get; set; }
}
