/*
 * Holds one farm's upgrade records by name; others read them through a read-only view, and new
 * ones are added on request.
 */
namespace Tillory.Core.Controller.State;

/// <summary>The upgrades of one farm, by name.</summary>
public sealed class FarmUpgradesState : XmlNodeSerializable<FarmUpgradesState>
{
    [Loaded("name")] public string FarmName { get; init; } = "";

    public IReadOnlyDictionary<string, FarmUpgradeState> UpgradeStates => Upgrades;

    [Saved("upgrade")] private Dictionary<string, FarmUpgradeState> Upgrades { get; set; } = [];

    public FarmUpgradeState GetOrCreateFarmUpgradeState(string upgrade)
    {
        // A missing record is stored at once with level 0, not merely returned.
        if (!Upgrades.TryGetValue(upgrade, out FarmUpgradeState? state)) Upgrades[upgrade] = state = new FarmUpgradeState { UpgradeName = upgrade };
        return state;
    }
}
