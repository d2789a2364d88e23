namespace Tillory.Core.Controller.State;

/// <summary>Until when a booster may be used without end.</summary>
public sealed class UnlimitedBoosterState : XmlNodeSerializable<UnlimitedBoosterState>
{
    [Saved("type")] public BoosterType BoosterType { get; set; } = BoosterType.Unknown;
    [Saved("time")] public DateTime Time { get; set; }
}
