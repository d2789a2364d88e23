namespace Tillory.Core.Config;

/// <summary>The bundles there are, with their tags and scenes.</summary>
public sealed class BundleConfig : BaseFarmConfig
{
    [ConfigValue("bundle")] public Dictionary<string, BundleInfo> Bundles { get; private set; } = [];
}
