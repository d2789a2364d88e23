/*
 * Keeps upgrades on two levels, farm name first and upgrade name second, and saves them as a
 * dictionary under "farm". TryGetFarmUpgradeState only looks, while the GetOrCreate methods add
 * what is missing, which then goes into the next save.
 */
using System.Diagnostics.CodeAnalysis;
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>All upgrades of all farms.</summary>
public sealed class UpgradesControllerState : XmlNodeSerializable<UpgradesControllerState>
{
    private Dictionary<string, FarmUpgradesState> _farms = [];

    /// <summary>Set in an old save, for one load.</summary>
    public bool NeedMigrate { get; set; }

    public bool TryGetFarmUpgradeState(string farm, string upgrade, [NotNullWhen(true)] out FarmUpgradeState? state)
    {
        // An unknown farm and an unknown upgrade both end as null, so the caller gets false and
        // nothing is created.
        state = _farms.GetValueOrDefault(farm)?.UpgradeStates.GetValueOrDefault(upgrade);
        return state != null;
    }

    public FarmUpgradeState GetOrCreateFarmUpgradeState(string farm, string upgrade) => GetOrCreateFarmUpgradesState(farm).GetOrCreateFarmUpgradeState(upgrade);

    public FarmUpgradesState GetOrCreateFarmUpgradesState(string farm)
    {
        if (!_farms.TryGetValue(farm, out FarmUpgradesState? state)) _farms[farm] = state = new FarmUpgradesState(farm);
        return state;
    }

    public UpgradesControllerState Load(XmlNode node)
    {
        NeedMigrate = node.GetAttrValue("need_migrate", false);
        // Replaces the whole dictionary, so a farm state fetched before the load no longer belongs
        // to this record.
        _farms = node.LoadNodeDict("farm", static name => new FarmUpgradesState(name));
        return this;
    }

    /// <summary>
    /// NeedMigrate is not written, so a load of this save reads it as false.
    /// </summary>
    public void Save(XmlElement element) => element.SaveNodeDict("farm", _farms);
}
