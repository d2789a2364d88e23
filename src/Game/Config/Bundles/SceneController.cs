using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>Knows which scenes there are and which bundles each needs.</summary>
public sealed class SceneController(GameState owner, IConfigsLoader configs) : BaseStateController(owner)
{
    public override string Name => "scene";

    public override void Reset() { }
}
