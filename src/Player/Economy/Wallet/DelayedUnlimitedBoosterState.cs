namespace Tillory.Core.Controller.State;

/// <summary>A time without end for a booster that the player does not have yet. It begins when they get it.</summary>
public sealed class DelayedUnlimitedBoosterState : XmlNodeSerializable<DelayedUnlimitedBoosterState>
{
    [Saved("type")] public BoosterType BoosterType { get; set; } = BoosterType.Unknown;
    [Saved("time")] public TimeDelta Time { get; set; }

    /// <summary>What it was given for.</summary>
    [Saved("source")] public string Source { get; set; } = "";
}
