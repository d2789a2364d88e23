namespace Tillory.Core.Controller.State;

/// <summary>The tests that the player takes part in.</summary>
public sealed class ABTestControllerState : XmlNodeSerializable<ABTestControllerState>
{
    [Saved("test_config_variant")] public string TestConfigVariant { get; set; } = "";

    /// <summary>The player's next level, counted over all farms, when it was last told.</summary>
    [Saved("max_level_index")] public int MaxLevelIndex { get; set; }

    /// <summary>The player's group in each test.</summary>
    [Saved("active_test")] public Dictionary<string, string> ActiveTests { get; private set; } = [];

    [Saved("group", Item = "name")] public List<string> Groups { get; private set; } = [];
}
