/*
 * Loads a test config and, for each of its override groups, looks up the configs that it names and
 * tries its patches on them. Find turns a config name and variant into a key of the dictionary and
 * reports one that is unknown, so a patch is tried only on a config that exists.
 */
using Tillory.Core.Controller;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds what a group of a test would change in vain: a value that its config does not have, or a variant that nobody has written.</summary>
internal sealed class TestGroupChecker(IEnumerable<ConfigFile> configs, Problems problems)
{
    private readonly Dictionary<string, ConfigFile> _configs = configs.ToDictionary(static config => config.Name);

    public void Check(ConfigFile file)
    {
        var tests = new ABTestConfig();
        tests.Load(file.Open());
        foreach (ABTestOverrideGroupInfo group in tests.Overrides.Groups.Values)
        {
            foreach (ABTestConfigReplacementInfo replacement in group.ConfigReplacements) Find(file.Path, replacement.ConfigName, replacement.NewVariant);
            foreach (ABTestOverrideGroupOverrideInfo patch in group.Overrides)
            {
                // A missing config has been reported by Find already; 0 from Apply means that the
                // patch met no value.
                if (Find(file.Path, patch.ConfigName, patch.ConfigVariant) is { } config && ConfigPatcher.Apply(patch, config.Open()) == 0)
                    problems.Add(file.Path, 0, $"{Path.GetFileName(config.Path)} has no value at \"{patch.Selector}\"");
            }
        }
    }

    private ConfigFile? Find(string file, string configName, string variant)
    {
        // "Shop" with variant "b" is looked up as "Shop_b", and without a variant as "Shop".
        string name = variant.Length == 0 ? configName : $"{configName}_{variant}";
        if (_configs.TryGetValue(name, out ConfigFile? found)) return found;
        problems.Unknown(file, 0, $"there is no config \"{name}\"", name, _configs.Keys);
        return null;
    }
}
