using System.Xml;
using System.Xml.Linq;
using Tillory.Ui;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds what the game would look for in vain: bundles that BundleConfig lists, the scenes and guests in them, the pictures of each farm, the template of each window.</summary>
public sealed class ExpectedAssetsStep : IBuildStep
{
    /// <summary>Begins the names of their bundles.</summary>
    private const string Guest = "visitor_";

    /// <summary>{0} is the farm's name, {1} the same in small letters.</summary>
    private static readonly (AssetKind Kind, string Address)[] OfFarm =
    [
        (AssetKind.Record, "farm_{1}_iconsetup_spritesetup/Farm_{0}_IconSetup"),
        (AssetKind.Record, "farm_{1}_upgrades_spritesetup/Farm_{0}_Upgrades"),
    ];

    public string Version => AuthoredClasses.Version;
    public bool UsesOthers => true;

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        string[] files = [.. new[] { "BundleConfig.xml", "FarmsConfig.xml" }.Select(name => Path.Combine(assetsFolder, "configs", "Main", name))];
        return files.All(File.Exists) ? [new BundlePart(ResourceTextStep.Bundle, files)] : [];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        string list = part.Files[0], farms = part.Files[1];
        XElement[] listed, named;
        try
        {
            listed = [.. XElement.Load(list, LoadOptions.SetLineInfo).Elements("bundle")];
            named = [.. XElement.Load(farms, LoadOptions.SetLineInfo).Descendants("farm")];
        }
        catch (XmlException)
        {
            // ConfigStep tells of it.
            return;
        }
        // The resources are there before any config is.
        string[] built = [.. build.Others.All.Select(static asset => asset.Bundle).Distinct().Where(static name => name != ResourceTextStep.Bundle)];
        // The pages of the gallery are made last, of all others.
        foreach (XElement bundle in listed.Where(bundle => !built.Contains(ValueOf(bundle, "name")) && ValueOf(bundle, "tag") != "gallery"))
            build.Problems.Unknown(list, LineOf(bundle), $"there is no bundle \"{ValueOf(bundle, "name")}\"", ValueOf(bundle, "name"), built);
        foreach (string bundle in built.Except(listed.Select(static bundle => ValueOf(bundle, "name"))))
            build.Problems.Add(list, 0, $"nobody would ever load \"{bundle}\": write a <bundle name=\"{bundle}\"/> with the tag of its neighbours");

        foreach (XElement bundle in listed.Where(bundle => built.Contains(ValueOf(bundle, "name"))))
        {
            string name = ValueOf(bundle, "name"), scene = ValueOf(bundle, "scene");
            if (scene.Length > 0) Expect(AssetKind.Scene, scene);
            // A farm does not open without its guests.
            if (name.StartsWith(Guest, StringComparison.Ordinal)) Expect(AssetKind.Template, name[Guest.Length..]);

            void Expect(AssetKind kind, string asset)
            {
                if (build.Others.Find(kind, $"{name}/{asset}") == null)
                    build.Problems.Add(list, LineOf(bundle), $"the game waits for assets/bundles/{name}/{asset}.xml: does it have another name?");
            }
        }
        foreach ((Type window, ContentInfo info) in WindowManagerInitializer.CreateSetup().Windows)
        {
            string bundle = WindowBundleResolver.GetBundleName(info.ContentType), address = $"{bundle}/{info.Identifier}";
            if (built.Contains(bundle) && build.Others.Find(AssetKind.Template, address) == null)
                build.Problems.Add(Path.Combine(build.AssetsFolder, "bundles", address + ".xml"), 0, $"the game waits for this window: write the template of {window.Name}");
        }
        foreach (XElement farm in named)
        {
            string name = ValueOf(farm, "name"), scene = $"Farm_{name}";
            foreach ((AssetKind kind, string form) in OfFarm)
            {
                string address = string.Format(null, form, name, name.ToLowerInvariant());
                if (build.Others.Find(kind, address) == null) build.Problems.Add(farms, LineOf(farm), $"\"{name}\" lacks assets/bundles/{address}.xml");
            }
            if (!listed.Any(bundle => ValueOf(bundle, "scene") == scene))
                build.Problems.Add(farms, LineOf(farm), $"nobody would get to \"{name}\": its scene's bundle needs a scene=\"{scene}\" in BundleConfig.xml");
        }
    }

    private static int LineOf(XElement item) => ((IXmlLineInfo)item).LineNumber;
}
