/*
 * Describes one bundle of BundleConfig: its name, the scenes in it, and the tag it shares with
 * bundles that are downloaded together.
 */
namespace Tillory.Core.Config;

public sealed class BundleInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";
    [ConfigValue("tag"), CustomValue("Name")] public BundleTag Tag { get; private set; }

    /// <summary>The scenes that lie in this bundle.</summary>
    [ConfigValue("scene"), Optional, CustomValue("Scene")] public List<string> Scenes { get; private set; } = [];
}
