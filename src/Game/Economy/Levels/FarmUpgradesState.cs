/*
 * Keeps the upgrade states of one farm in a dictionary that Load replaces and Save writes out; the
 * farm's name comes from the constructor and is not written here.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The upgrades of one farm, by name.</summary>
public sealed class FarmUpgradesState(string farmName) : XmlNodeSerializable<FarmUpgradesState>
{
    private Dictionary<string, FarmUpgradeState> _upgrades = [];

    public string FarmName { get; } = farmName;

    public IReadOnlyDictionary<string, FarmUpgradeState> UpgradeStates => _upgrades;

    /// <summary>
    /// An unknown name is added at level 0 and then appears in UpgradeStates; read that to look
    /// without adding.
    /// </summary>
    public FarmUpgradeState GetOrCreateFarmUpgradeState(string upgrade)
    {
        if (!_upgrades.TryGetValue(upgrade, out FarmUpgradeState? state)) _upgrades[upgrade] = state = new FarmUpgradeState(upgrade);
        return state;
    }

    public FarmUpgradesState Load(XmlNode node)
    {
        _upgrades = node.LoadNodeDict("upgrade", static name => new FarmUpgradeState(name));
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeDict("upgrade", _upgrades);
}
