namespace Tillory.Core.Controller.State;

/// <summary>The campaign that brought the player.</summary>
public sealed class AfCampaignControllerState : XmlNodeSerializable<AfCampaignControllerState>
{
    [Saved("af_campaign")] public string AfCampaign { get; set; } = "";

    /// <summary>All that is known of how the player came to the game.</summary>
    [Saved("ua_info")] public Dictionary<string, string> UaInfo { get; set; } = [];
}
