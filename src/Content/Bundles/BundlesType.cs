namespace QN.Bundles;

/// <summary>The quality of the bundles' pictures. Its text is a part of their addresses.</summary>
public enum BundlesType
{
    None = 0,
    LD = 1,
    SD = 2,
    HD = 3,
}
