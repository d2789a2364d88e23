namespace Tillory.Core.Config;

/// <summary>The sounds that code plays by an id of its own. All of them lie in one bundle.</summary>
[Unique("sound", "@id")]
public sealed class SoundConfig : BaseFarmConfig
{
    [ConfigValue("sound")] public List<SoundInfo> Sounds { get; private set; } = [];
}

public sealed class SoundInfo : IParseableConfig
{
    [ConfigValue("id")] public string Id { get; private set; } = "";
    [ConfigValue("bundle_name")] public string BundleName { get; private set; } = "";
    [ConfigValue("asset_name")] public string AssetName { get; private set; } = "";
}
