using System.Xml.Linq;
using Tillory.Core.Controller.Ads;

namespace Tillory.ContentBuilder.Ads;

/// <summary>Finds places for ads that the game does not know, and those of the game that are closed because nobody has named them.</summary>
internal sealed class AdPlacementChecker(ConfigFile placements, Problems problems)
{
    private static readonly string[] Known = [.. typeof(AdPlacementNames).GetFields().Select(static name => (string)name.GetRawConstantValue()!)];

    public void Check()
    {
        XElement[] named = [.. placements.Root.Descendants("placement")];
        foreach (XElement placement in named.Where(static placement => !Known.Contains(ValueOf(placement, "name"))))
        {
            string name = ValueOf(placement, "name");
            problems.Unknown(placements.Path, placements.LineOf(placement), $"the game has no place for ads \"{name}\"", name, Known);
        }
        foreach (string closed in Known.Except(named.Select(static placement => ValueOf(placement, "name"))))
            problems.Warn(placements.Path, 0, $"nobody will be offered anything at \"{closed}\": it has no placement");
    }
}
