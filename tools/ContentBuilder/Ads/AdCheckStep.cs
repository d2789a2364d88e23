using System.Collections;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarnel.AdSystem;

namespace Tillory.ContentBuilder.Ads;

/// <summary>Reads the ads that come with the game as the game does, and finds those that nobody could ever see.</summary>
public sealed class AdCheckStep : IBuildStep
{
    private const string Folder = "AdSystem";

    public string Version => Sources.ProjectOf(typeof(AdConfig));
    public bool UsesOthers => true;

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        string config = Path.Combine(assetsFolder, ResourceTextStep.Bundle, Folder, "adconfig.json");
        return File.Exists(config) ? [new BundlePart(ResourceTextStep.Bundle, [config])] : [];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        string file = part.Files[0], text = File.ReadAllText(file);
        JObject root;
        try
        {
            root = JObject.Parse(text);
            CheckNames(root, typeof(AdConfig), file, build.Problems);
            AdConfig.Read(text);
        }
        catch (JsonReaderException error)
        {
            build.Problems.Add(file, error.LineNumber, error.Message);
            return;
        }
        catch (System.Text.Json.JsonException error)
        {
            build.Problems.Add(file, (int)(error.LineNumber + 1 ?? 0), error.Message);
            return;
        }
        JObject[] pictures = [.. AdsOf(root, nameof(AdConfig.Interstitials))], films = [.. AdsOf(root, nameof(AdConfig.RewardedVideos))];
        foreach (JObject[] kind in new[] { pictures, films }) CheckIds(kind, file, build.Problems);
        foreach (JObject ad in pictures.Concat(films)) CheckAd(ad, file, build);
        foreach (JObject film in films.Where(static film => film[nameof(AdCommonConfig.Video)] == null))
            build.Problems.Add(file, LineOf(film), "players are promised a gift for a film: name its \"Video\"");
        // Whoever was promised a gift for a film that breaks gets it for a picture, which cannot.
        if (films.Length > 0 && !Array.Exists(pictures, static ad => ad[nameof(AdCommonConfig.Video)] == null && ad[nameof(InterstitialConfig.Image)] != null))
            build.Problems.Add(file, 0, "a film that breaks would pay nothing: add one of the \"Interstitials\" with an \"Image\" and no \"Video\"");
    }

    private static IEnumerable<JObject> AdsOf(JObject root, string list) => (root[list] as JArray ?? []).OfType<JObject>();

    private static int LineOf(JToken token) => ((IJsonLineInfo)token).LineNumber;

    /// <summary>The game passes over names that it does not know.</summary>
    private static void CheckNames(JObject item, Type type, string file, Problems problems)
    {
        foreach (JProperty member in item.Properties())
        {
            if (type.GetProperty(member.Name) is not { CanWrite: true } known)
            {
                problems.Unknown(file, LineOf(member), $"{type.Name} has no \"{member.Name}\"", member.Name,
                    type.GetProperties().Where(static property => property.CanWrite).Select(static property => property.Name));
            }
            else if (member.Value is JObject inner) CheckNames(inner, known.PropertyType, file, problems);
            else if (member.Value is JArray list && known.PropertyType.IsAssignableTo(typeof(IList)))
                foreach (JObject entry in list.OfType<JObject>()) CheckNames(entry, known.PropertyType.GetGenericArguments()[0], file, problems);
        }
    }

    private static void CheckIds(JObject[] ads, string file, Problems problems)
    {
        foreach (IGrouping<string?, JObject> same in ads.GroupBy(static ad => (string?)ad[nameof(AdCommonConfig.Id)]))
        {
            if (string.IsNullOrEmpty(same.Key)) problems.Add(file, LineOf(same.First()), "an ad needs an \"Id\", by which it is remembered who has seen it");
            else if (same.Skip(1).FirstOrDefault() is { } second)
                problems.Add(file, LineOf(second), $"there is another ad \"{same.Key}\": give this one an id of its own");
        }
    }

    private static void CheckAd(JObject ad, string file, PartBuild build)
    {
        Find(nameof(AdCommonConfig.Video), AssetKind.Record);
        Find(nameof(AdCommonConfig.AppIcon), AssetKind.Sprite);
        Find(nameof(InterstitialConfig.Image), AssetKind.Sprite);
        if (ad[nameof(AdCommonConfig.Url)] is { } link && !(Uri.TryCreate((string?)link, UriKind.Absolute, out Uri? page) && page.Scheme.StartsWith("http")))
            build.Problems.Add(file, LineOf(link), $"\"{link}\" opens no page: write a full address with https, or leave \"Url\" out");

        void Find(string member, AssetKind kind)
        {
            if (ad[member] is { } name)
                build.Find(kind, $"{ResourceTextStep.Bundle}/{Folder}/{Path.GetFileNameWithoutExtension((string?)name)}", file, LineOf(name));
        }
    }
}
