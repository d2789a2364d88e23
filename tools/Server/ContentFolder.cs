namespace Tillory.Server;

/// <summary>
/// Finds what the game asks for in the folder that the content builder writes. The game names its version, its platform and the quality of the
/// pictures; the folder holds content for one of each, and needs no names for them.
/// </summary>
public static class ContentFolder
{
    private const string Manifest = "bundles.xml";

    public static string Locate(string path) => path.Split('/') switch
    {
        ["bundles", _, _, _, Manifest] => Manifest,
        ["bundles", _, _, _, { } bundle] => bundle + ".bundle",
        ["configs", _, _, .. string[] rest] => string.Join('/', rest.Prepend("configs")),
        _ => path,
    };
}
