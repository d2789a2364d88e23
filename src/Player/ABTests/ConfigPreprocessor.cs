using System.Xml;

namespace Tillory.Context;

/// <summary>Lets the player's test groups change values in a config's document before it is read.</summary>
public sealed class ConfigPreprocessor(ABTestController tests)
{
    /// <summary>What decides on the tests, and what every client must agree on.</summary>
    private static readonly HashSet<string> Untouched = [nameof(ABTestConfigSelectorConfig), nameof(ABTestConfig), nameof(BundleConfig), nameof(VersionConfig)];

    /// <returns>Always false; the loader asks for an answer but needs none.</returns>
    public bool PreprocessConfig(XmlNode root, string configName, string variant)
    {
        if (!Untouched.Contains(configName)) tests.TryOverrideConfig(root, configName, variant);
        return false;
    }
}
