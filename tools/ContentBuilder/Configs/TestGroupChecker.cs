using System.Xml;
using Tillory.Core.Controller;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds what a group of a test would change in vain: a value that its config does not have, or a variant that nobody has written.</summary>
internal sealed class TestGroupChecker(IEnumerable<string> files, Problems problems)
{
    private readonly Dictionary<string, string> _files = files.ToDictionary(static file => Path.GetFileNameWithoutExtension(file));

    public void Check(string file)
    {
        var tests = new ABTestConfig();
        tests.Load(Open(file));
        foreach (ABTestOverrideGroupInfo group in tests.Overrides.Groups.Values)
        {
            foreach (ABTestConfigReplacementInfo replacement in group.ConfigReplacements) Find(file, replacement.ConfigName, replacement.NewVariant);
            foreach (ABTestOverrideGroupOverrideInfo patch in group.Overrides)
            {
                if (Find(file, patch.ConfigName, patch.ConfigVariant) is { } config && ConfigPatcher.Apply(patch, Open(config)) == 0)
                    problems.Add(file, 0, $"{Path.GetFileName(config)} has no value at \"{patch.Selector}\"");
            }
        }
    }

    private string? Find(string file, string configName, string variant)
    {
        string name = variant.Length == 0 ? configName : $"{configName}_{variant}";
        if (_files.TryGetValue(name, out string? found)) return found;
        problems.Unknown(file, 0, $"there is no config \"{name}\"", name, _files.Keys);
        return null;
    }

    private static XmlElement Open(string file)
    {
        var document = new XmlDocument();
        document.Load(file);
        return document.DocumentElement!;
    }
}
