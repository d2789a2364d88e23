namespace QN.Bundles;

/// <param name="Progress">From 0 to 1.</param>
public readonly record struct Loading_BundleProgressChange(string BundleName, float Progress);
