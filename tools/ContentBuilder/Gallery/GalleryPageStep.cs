/*
 * Finds the gallery's page files, puts them all into one part and stores each as a text. On the
 * way it looks up each picture that a page names, so that a name is checked against the line where
 * it is written.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tillory.ContentBuilder;

/// <summary>The gallery's composed screens: texts of the bundle "gallery", which brings along the bundles of all pictures that they show.</summary>
public sealed class GalleryPageStep : IBuildStep
{
    private const string Ending = ".page.json";

    public bool UsesOthers => true;

    /// <summary>
    /// Without pages there is no part at all, rather than an empty one.
    /// </summary>
    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        IReadOnlyList<string> pages = BundlePart.FilesBelow(Path.Combine(assetsFolder, "gallery"), Ending);
        return pages.Count > 0 ? [new BundlePart("gallery", pages)] : [];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        foreach (string file in part.Files)
        {
            string text = File.ReadAllText(file);
            try
            {
                // Only the properties "picture" and "back" name pictures, at whatever depth they
                // stand.
                foreach (JProperty picture in JObject.Parse(text).Descendants().OfType<JProperty>().Where(property => property.Name is "picture" or "back"))
                    build.Find([AssetKind.Sprite, AssetKind.Figure], picture.Value.ToString(), file, ((IJsonLineInfo)picture).LineNumber);
            }
            catch (JsonReaderException error)
            {
                build.Problems.Add(file, error.LineNumber, error.Message);
            }
            // "shop.page.json" is stored as "shop", byte for byte the text that was read, also
            // when its JSON was reported above.
            build.Add(AssetKind.Text, Path.GetFileName(file)[..^Ending.Length], Encoding.UTF8.GetBytes(text));
        }
    }
}
