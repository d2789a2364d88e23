using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarnel.VentrixAdNetwork.Config;

namespace Tillory.ContentBuilder.Ads;

/// <summary>Finds the apps to which the ad network would never show an ad.</summary>
public sealed class AdNetworkCheckStep : IBuildStep
{
    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        string config = Path.Combine(assetsFolder, ResourceTextStep.Bundle, "VentrixAdNetwork", "adNetworkRuntimeConfig.json");
        return File.Exists(config) ? [new BundlePart(ResourceTextStep.Bundle, [config])] : [];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        string file = part.Files[0];
        try
        {
            JObject root = JObject.Parse(File.ReadAllText(file));
            if (root[nameof(RuntimeConfig.Apps)] is JObject apps) foreach (JProperty app in apps.Properties()) CheckApp(app, file, build.Problems);
            else build.Problems.Add(file, 1, "list the network's apps as \"Apps\": { \"QA\": { ... } }");
        }
        catch (JsonReaderException error)
        {
            build.Problems.Add(file, error.LineNumber, error.Message);
        }
    }

    private static void CheckApp(JProperty app, string file, Problems problems)
    {
        string[] known = [.. typeof(AdAppConfig).GetProperties().Select(static property => property.Name)];
        foreach (JProperty member in (app.Value as JObject ?? []).Properties().Where(member => !known.Contains(member.Name)))
            problems.Unknown(file, LineOf(member), $"an app has no \"{member.Name}\"", member.Name, known);
        if (IsBlank(nameof(AdAppConfig.Name))) problems.Add(file, LineOf(app), $"the app of \"{app.Name}\" needs a \"Name\": its switch is found by it");
        if (IsBlank(nameof(AdAppConfig.DefaultInterstitialPlacementKey)) && IsBlank(nameof(AdAppConfig.DefaultRewardedPlacementKey)))
            problems.Add(file, LineOf(app), $"the app of \"{app.Name}\" would never get an ad: give it one of the two placement keys");

        bool IsBlank(string member) => string.IsNullOrWhiteSpace((string?)app.Value[member]);
    }

    private static int LineOf(JToken token) => ((IJsonLineInfo)token).LineNumber;
}
