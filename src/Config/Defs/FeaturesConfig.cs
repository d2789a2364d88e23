namespace Tillory.Core.Config;

/// <summary>Which features are on, by their <see cref="Controller.FeatureNames"/>.</summary>
public sealed class FeaturesConfig : BaseFarmConfig
{
    [ConfigValue("feature", ParentName = "features"), AtLeast(0)] public Dictionary<string, bool> Features { get; private set; } = [];
}
