namespace QN.Bundles;

/// <summary>Where a bundle comes from.</summary>
public enum BundlesSource
{
    CDN = 0,

    /// <summary>It was shipped with the program.</summary>
    Client = 1,
}
