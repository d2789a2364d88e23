namespace QN.Bundles;

/// <summary>Where newer versions of a bundle come from.</summary>
public enum BundlesSource
{
    /// <summary>The server may have one, whether or not the bundle was shipped with the program.</summary>
    CDN = 0,

    /// <summary>Only a newer program brings one.</summary>
    Client = 1,
}
