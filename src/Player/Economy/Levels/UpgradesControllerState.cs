/*
 * Keeps the saved upgrade levels in two steps, first by farm name and then by upgrade name, and
 * lets a caller either look for an entry or have it made.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Controller.State;

/// <summary>All upgrades of all farms.</summary>
public sealed class UpgradesControllerState : XmlNodeSerializable<UpgradesControllerState>
{
    [Saved("farm")] private Dictionary<string, FarmUpgradesState> Farms { get; set; } = [];

    /// <summary>Set in an old save, for one load.</summary>
    [Loaded("need_migrate")] public bool NeedMigrate { get; set; }

    /// <summary>
    /// Adds nothing to the save: an unknown farm or upgrade gives false, and UpgradesController
    /// then works out 0 or -1 by itself.
    /// </summary>
    public bool TryGetFarmUpgradeState(string farm, string upgrade, [NotNullWhen(true)] out FarmUpgradeState? state)
    {
        state = Farms.GetValueOrDefault(farm)?.UpgradeStates.GetValueOrDefault(upgrade);
        return state != null;
    }

    public FarmUpgradeState GetOrCreateFarmUpgradeState(string farm, string upgrade) => GetOrCreateFarmUpgradesState(farm).GetOrCreateFarmUpgradeState(upgrade);

    public FarmUpgradesState GetOrCreateFarmUpgradesState(string farm)
    {
        if (!Farms.TryGetValue(farm, out FarmUpgradesState? state)) Farms[farm] = state = new FarmUpgradesState { FarmName = farm };
        return state;
    }
}
