using System.Xml.Linq;
using Tillory.Common.SpriteSetups;

namespace Tillory.ContentBuilder.Configs;

/// <summary>The town's things as their templates are written: the room that they take, and what lists the looks of all of them.</summary>
internal sealed class TownTemplates
{
    private const string Things = "metaprefabssetup/MetaPrefabsSetup", Goods = "metaprefabssetup/MetaResourcesSetup";
    private const string Materials = "meta_collectibles_sprite_setup/MetaCollectiblesSpriteSetup";

    /// <summary>For each kind of entry the file that has it, and the attribute that names the thing.</summary>
    private static readonly Dictionary<string, (string File, string Key)> Lists = new()
    {
        [nameof(MetaObjectTemplate)] = (Things, "type"),
        [nameof(MetaRoadTemplate)] = (Things, "type"),
        [nameof(MetaRestorationObjectTemplate)] = (Things, "name"),
        [nameof(MetaCourierProductTemplate)] = (Things, "productName"),
        [nameof(MetaResourcesSetup.MetaResourceInfo)] = (Goods, "resourceType"),
        [nameof(MetaCollectiblesSpriteSetup.CollectibleSetup)] = (Materials, "type"),
    };

    private readonly string _bundles;
    private readonly Dictionary<string, XElement?> _read = [];

    private TownTemplates(string bundles)
    {
        _bundles = bundles;
        Dictionary<string, GridArea> footprints = [];
        foreach (string file in BundlePart.FilesBelow(Path.GetDirectoryName(PathOf(Things))!, ".xml"))
            if (GridArea.TryParse(ReadGridArea(file), out GridArea? area)) footprints[Path.GetFileNameWithoutExtension(file)] = area;
        Footprints = footprints;
    }

    /// <summary>By the name of the template.</summary>
    public IReadOnlyDictionary<string, GridArea> Footprints { get; }

    /// <summary>Whether a file may say something of the town.</summary>
    public static bool Concerns(string file) =>
        Array.Exists([Things, Materials], list => Path.GetFileName(Path.GetDirectoryName(file)) == Path.GetDirectoryName(list));

    /// <summary>Null when there are none yet.</summary>
    public static TownTemplates? Read(string assetsFolder)
    {
        string bundles = Path.Combine(assetsFolder, "bundles");
        return Directory.Exists(Path.Combine(bundles, Path.GetDirectoryName(Things)!)) ? new TownTemplates(bundles) : null;
    }

    /// <summary>What is still to be written so that the thing can be seen. Null when it is there.</summary>
    /// <param name="kind">Of the entry that it needs.</param>
    public string? FindMissingEntry(string kind, string name)
    {
        (string file, string key) = Lists[kind];
        return Load(file) is not { } list || list.Descendants(kind).Any(entry => ValueOf(entry, key) == name)
            ? null : $"<{kind} {key}=\"{name}\" .../> in assets/bundles/{file}.xml";
    }

    /// <summary>Whether a building, or something that it is made of, has an object of this name.</summary>
    public bool HasObject(string building, string name) => HasObject($"metaprefabssetup/{building}", name, []);

    private bool HasObject(string template, string name, HashSet<string> seen) => seen.Add(template) && Load(template) is { } root
        && root.DescendantsAndSelf().Any(item => ValueOf(item, "name") == name || item.Name == "Use" && HasObject(ValueOf(item, "template"), name, seen));

    /// <summary>What a template does not say itself, the one says that it is made from.</summary>
    private static string? ReadGridArea(string file)
    {
        // Those that are made from each other are told of with the templates.
        for (int level = 0; level < 10 && File.Exists(file); level++)
        {
            XElement template = XElement.Load(file);
            if (template.Element("PlaceableMetaObject")?.Attribute("gridArea") is { } area) return area.Value;
            file = Path.Combine(Path.GetDirectoryName(file)!, $"{template.Attribute("template")?.Value.Split('/')[^1]}.xml");
        }
        return null;
    }

    private string PathOf(string asset) => Path.Combine(_bundles, asset + ".xml");

    private XElement? Load(string asset)
    {
        if (!_read.TryGetValue(asset, out XElement? root)) _read[asset] = root = File.Exists(PathOf(asset)) ? XElement.Load(PathOf(asset)) : null;
        return root;
    }
}
