namespace Tillory.Core.Config;

/// <summary>The bundles there are, with their tags and scenes.</summary>
public sealed class BundleConfig : BaseFarmConfig;
