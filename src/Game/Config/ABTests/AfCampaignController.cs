namespace Tillory.Core.Controller;

/// <summary>Remembers the advertising campaign that brought the player.</summary>
public sealed class AfCampaignController(GameState owner) : RecordController<AfCampaignControllerState>(owner)
{
    public override string Name => "af_campaign";
}
