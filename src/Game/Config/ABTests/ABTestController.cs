using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>Puts the player into groups of tests, which play with other configs than the rest.</summary>
public sealed class ABTestController(GameState owner, IConfigsLoader configs, AfCampaignController afCampaign, TimeController time) : RecordController<KeptRecord>(owner)
{
    public override string Name => "ab_tests";
}
