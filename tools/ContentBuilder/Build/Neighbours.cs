namespace Tillory.ContentBuilder;

/// <summary>What a bundle sees of others: the names of all assets, and the texts and figures of bundles that it needs. Pictures may change unseen.</summary>
/// <param name="needs">The bundles whose assets each bundle uses directly.</param>
internal sealed class Neighbours(Catalogue catalogue, IReadOnlyDictionary<string, IReadOnlyList<string>> needs)
{
    private readonly ILookup<string, BuiltAsset> _assets = catalogue.All.ToLookup(static asset => asset.Bundle);
    private readonly Dictionary<string, string> _keys = [];

    private readonly string _names = BuildCache.HashOfTexts(catalogue.All.Where(static asset => asset.Kind != AssetKind.Texture)
        .Select(static asset => $"{asset.Kind} {asset.Bundle}/{asset.Name}").Order(StringComparer.Ordinal));

    /// <summary>Changes with all that the bundle sees.</summary>
    public string KeyFor(string bundle)
    {
        var seen = new SortedSet<string>(StringComparer.Ordinal);
        var open = new Stack<string>(needs[bundle]);
        while (open.TryPop(out string? other))
            if (seen.Add(other))
                foreach (string further in needs.GetValueOrDefault(other, [])) open.Push(further);
        return BuildCache.HashOfTexts([_names, .. seen.Select(KeyOf)]);
    }

    private string KeyOf(string bundle)
    {
        if (_keys.TryGetValue(bundle, out string? known)) return known;
        IEnumerable<BuiltAsset> shown = _assets[bundle].Where(static asset => asset.Kind is AssetKind.Template or AssetKind.Record or AssetKind.Figure)
            .OrderBy(static asset => asset.Kind).ThenBy(static asset => asset.Name, StringComparer.Ordinal);
        return _keys[bundle] = BuildCache.HashOfTexts(shown.Select(static asset => BuildCache.HashOfBytes(asset.Contents())));
    }
}
