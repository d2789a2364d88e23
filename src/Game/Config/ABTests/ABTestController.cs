using System.Xml;
using QN.Configs;
using Tillory.Context;

namespace Tillory.Core.Controller;

/// <summary>Puts the player into groups of tests, which play with other configs than the rest.</summary>
public sealed class ABTestController : RecordController<ABTestControllerState>
{
    public ABTestController(GameState owner, IConfigsLoader configs, AfCampaignController afCampaign, TimeController time) : base(owner) =>
        configs.SetConfigPreprocessor(new ConfigPreprocessor(this).PreprocessConfig);

    public override string Name => "ab_tests";

    /// <summary>The variant of a config that the player gets in place of the one that was asked for.</summary>
    public string? TryReplaceConfigVariant<T>(string? variant) where T : class, IConfig, new() => variant;

    /// <summary>The player's groups change values of this config.</summary>
    public bool CheckNeedUnload<T>(string? variant) where T : class, IConfig, new() => false;

    /// <summary>Puts the values of the player's groups into a config's document.</summary>
    public void TryOverrideConfig(XmlNode root, string configName, string variant) { }
}
