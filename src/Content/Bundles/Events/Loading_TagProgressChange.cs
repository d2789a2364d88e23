namespace QN.Bundles;

/// <param name="Progress">From 0 to 1.</param>
public readonly record struct Loading_TagProgressChange<TBundleTag>(TBundleTag Tag, float Progress);
