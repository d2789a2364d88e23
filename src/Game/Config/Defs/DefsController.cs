using QN.Configs;
using QN.Utils;

namespace Tillory.Core.Controller;

/// <summary>Gives the game its tuning values and says which features are on.</summary>
public sealed class DefsController(GameState owner, IConfigsLoader configs) : BaseStateController(owner)
{
    public override string Name => "defs";

    public override void Reset() { }

    /// <summary>Fired when features may have been switched.</summary>
    public EventBus OnFeaturesUpdated { get; } = new();

    /// <param name="name">One of <see cref="FeatureNames"/>.</param>
    public bool GetFeature(string name) => false;
}
