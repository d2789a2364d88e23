using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>Knows which bundles there are and which tag each belongs to.</summary>
public sealed class BundleController(GameState owner, IConfigsLoader configs) : BaseStateController(owner)
{
    public override string Name => "bundle";

    public override void Reset() { }
}
