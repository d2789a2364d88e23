using Tillory.Core.Controller.Ads;

namespace Tillory.ContentBuilder.Ads;

/// <summary>Finds places for ads that are closed because nobody has named them.</summary>
internal sealed class AdPlacementChecker(ConfigFile placements, Problems problems)
{
    public void Check()
    {
        string[] open = [.. placements.Root.Descendants("placement").Select(static placement => ValueOf(placement, "name"))];
        foreach (string closed in typeof(AdPlacementNames).GetFields().Select(static name => (string)name.GetRawConstantValue()!).Except(open))
            problems.Warn(placements.Path, 0, $"nobody will be offered anything at \"{closed}\": it has no placement");
    }
}
