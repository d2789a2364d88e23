namespace Tillory.Core.Controller.State;

/// <summary>The player's way through the farms, and through the levels after them.</summary>
public sealed class ProgressControllerState : XmlNodeSerializable<ProgressControllerState>
{
    [Saved] public RegularProgressControllerImplState Regular { get; private set; } = new();
    [Saved("endless")] public EndlessProgressControllerImplState Endless { get; private set; } = new();
}
