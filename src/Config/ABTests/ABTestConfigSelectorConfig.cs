namespace Tillory.Core.Config;

/// <summary>Which players get which variant of the tests. An empty variant is the plain config.</summary>
public sealed class ABTestConfigSelectorConfig : BaseFarmConfig
{
    [ConfigValue("payers")] public PayersInfo PayersInfo { get; private set; } = new();
    [ConfigValue("af_campaign"), Optional] public List<AfCampaignInfo> AfCampaignInfos { get; private set; } = [];
}

/// <summary>For players who have bought something.</summary>
public sealed class PayersInfo : IParseableConfig
{
    /// <summary>While they are still on the farm of their first purchase.</summary>
    [ConfigValue("current_config_variant"), CustomValue("Text")] public string CurrentConfigVariant { get; private set; } = "";

    [ConfigValue("next_farm_config_variant"), CustomValue("Text")] public string NextFarmConfigVariant { get; private set; } = "";
}

/// <summary>For players whom certain campaigns brought.</summary>
public sealed class AfCampaignInfo : IParseableConfig
{
    /// <summary>The campaigns, with ";" between them.</summary>
    [ConfigValue("values"), CustomValue("Text")] public string ValuesRaw { get; private set; } = "";

    [ConfigValue("config_variant"), CustomValue("Text")] public string ConfigVariant { get; private set; } = "";

    /// <summary>For players who have not passed this level, counted over all farms.</summary>
    [ConfigValue("max_level_progress")] public int MaxLevelProgress { get; private set; }
}
