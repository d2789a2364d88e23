namespace Tillory.Core.Config;

/// <summary>What the groups of all tests change, by their names.</summary>
public sealed class ABTestOverrideInfo : IParseableConfig
{
    [ConfigValue("group"), Optional] public Dictionary<string, ABTestOverrideGroupInfo> Groups { get; private set; } = [];
}

public sealed class ABTestOverrideGroupInfo : IParseableConfig
{
    /// <summary>Players leave a group that is switched off.</summary>
    [ConfigValue("enabled")] public bool Enabled { get; private set; } = true;

    /// <summary>The players keep what the group gave them after its test has ended.</summary>
    [ConfigValue("persist")] public bool Persist { get; private set; }

    [ConfigValue("override"), Optional] public List<ABTestOverrideGroupOverrideInfo> Overrides { get; private set; } = [];
    [ConfigValue("replace_config"), Optional] public List<ABTestConfigReplacementInfo> ConfigReplacements { get; private set; } = [];
}

/// <summary>Another value in a config.</summary>
public sealed class ABTestOverrideGroupOverrideInfo : IParseableConfig
{
    [ConfigValue("config_name")] public string ConfigName { get; private set; } = "";
    [ConfigValue("config_variant"), Optional, CustomValue("Text")] public string ConfigVariant { get; private set; } = "";

    /// <summary>The XPath of the attributes that get the value: "common/@initial_soft".</summary>
    [ConfigValue("name"), CustomValue("Text")] public string Selector { get; private set; } = "";

    [ConfigValue("value"), CustomValue("Text")] public string Value { get; private set; } = "";
}

/// <summary>Another variant in the place of a config.</summary>
public sealed class ABTestConfigReplacementInfo : IParseableConfig
{
    [ConfigValue("name")] public string ConfigName { get; private set; } = "";
    [ConfigValue("old_variant"), Optional, CustomValue("Text")] public string OldVariant { get; private set; } = "";
    [ConfigValue("new_variant"), CustomValue("Text")] public string NewVariant { get; private set; } = "";
}
