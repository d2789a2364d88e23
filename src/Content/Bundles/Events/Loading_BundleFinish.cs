namespace QN.Bundles;

/// <param name="Error">Empty when all went well.</param>
public readonly record struct Loading_BundleFinish(string BundleName, string Error);
