namespace Tillory.Core.Controller.State;

/// <summary>What the player has of a booster.</summary>
public sealed class BoosterState : XmlNodeSerializable<BoosterState>
{
    [Saved("type")] public BoosterType BoosterType { get; set; } = BoosterType.Unknown;
    [Saved("amount")] public int BoosterAmount { get; set; }
    [Saved("unlocked")] public bool IsUnlocked { get; set; }

    /// <summary>The menu has presented it.</summary>
    [Saved("shown_menu")] public bool IsShownInMenu { get; set; }
}
