using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>Finds farms, their levels, foods and upgrades.</summary>
public sealed class FarmController(GameState owner, IConfigsLoader configs, DefsController defs) : BaseStateController(owner)
{
    public override string Name => "farm";

    public override void Reset() { }
}
