namespace Tillory.Core.Controller.State;

/// <summary>How good a machine or food of a farm has become.</summary>
public sealed class FarmUpgradeState : XmlNodeSerializable<FarmUpgradeState>
{
    [Loaded("name")] public string UpgradeName { get; init; } = "";
    [Saved("level")] public int UpgradeLevel { get; set; }

    /// <summary>The player has seen that it can be had now.</summary>
    [Saved("unlock_shown")] public bool UpgradeUnlockShown { get; set; }
}
