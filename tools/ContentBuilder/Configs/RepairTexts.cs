using System.Xml.Linq;
using Tillory.Core.Controller;

namespace Tillory.ContentBuilder.Configs;

/// <summary>
/// What repairs are called. The game asks for the words of each old building, "Meta.RestorationObjects.House_0_3.Repair".
/// Those that become the same may share them: "Meta.RestorationObjects.House_0.Repair" is for all that have none of their own.
/// </summary>
internal sealed class RepairTexts(IEnumerable<ConfigFile> configs, Problems problems)
{
    private static readonly string Beginning = MetaController.RestorationObjectStepTitleTextIdTemplate.Split('{')[0];

    private readonly (ConfigFile Config, XElement Step, string Own, string Shared)[] _repairs =
    [
        .. from config in configs
           where config.Class == nameof(MetaRestorationConfig)
           from building in config.Root.Descendants("object")
           let name = ValueOf(building, "name")
           from step in building.Descendants("step")
           select (config, step, IdOf(name, step), IdOf(ValueOf(building, "subtype") is { Length: > 0 } kind ? kind : name, step)),
    ];

    /// <summary>Finds repairs without words. Where none is written yet, none is missed.</summary>
    /// <param name="texts">The ids of all English texts.</param>
    public void CheckAll(IReadOnlyCollection<string> texts)
    {
        if (!texts.Any(static id => id.StartsWith(Beginning, StringComparison.Ordinal))) return;
        foreach ((ConfigFile config, XElement step, _, string shared) in _repairs.Where(repair => !texts.Contains(repair.Own) && !texts.Contains(repair.Shared)))
            problems.Add(config.Path, config.LineOf(step), $"players could not read what \"{ValueOf(step, "name")}\" is: write the text \"{shared}\"");
    }

    /// <summary>Finds words without a repair.</summary>
    public void Check(string id, string file, int line)
    {
        if (_repairs.Length == 0 || !id.StartsWith(Beginning, StringComparison.Ordinal)) return;
        string[] known = [.. _repairs.SelectMany(static repair => new[] { repair.Own, repair.Shared }).Distinct()];
        if (!known.Contains(id)) problems.Unknown(file, line, $"no old building has the repair \"{id}\"", id, known);
    }

    /// <summary>Gives each building the words that it shares.</summary>
    /// <param name="texts">All of one language.</param>
    public void SpellOut(XElement texts)
    {
        ILookup<string, string> words = GameTexts.In(texts).ToLookup(GameTexts.IdOf, static text => ValueOf(text, "text"));
        texts.Add(_repairs.Where(repair => !words.Contains(repair.Own) && words.Contains(repair.Shared))
            .Select(repair => GameTexts.Write(repair.Own, words[repair.Shared].First())));
    }

    private static string IdOf(string building, XElement step) =>
        string.Format(null, MetaController.RestorationObjectStepTitleTextIdTemplate, building, ValueOf(step, "name"));
}
