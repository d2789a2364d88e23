using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The tests that the player takes part in.</summary>
public sealed class ABTestControllerState : XmlNodeSerializable<ABTestControllerState>
{
    public string TestConfigVariant { get; set; } = "";

    /// <summary>The player's next level, counted over all farms, when it was last told.</summary>
    public int MaxLevelIndex { get; set; }

    /// <summary>The player's group in each test.</summary>
    public Dictionary<string, string> ActiveTests { get; private set; } = [];

    public List<string> Groups { get; private set; } = [];

    public ABTestControllerState Load(XmlNode node)
    {
        TestConfigVariant = node.GetAttrValue("test_config_variant", "");
        MaxLevelIndex = node.GetAttrValue("max_level_index", 0);
        ActiveTests = node.LoadNodeDict("active_test", "");
        Groups = node.LoadNodeList("group", "name");
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("test_config_variant", TestConfigVariant);
        element.AddAttrValue("max_level_index", MaxLevelIndex);
        element.SaveNodeDict("active_test", ActiveTests);
        element.SaveNodeList("group", "name", Groups);
    }
}
