using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What an update of the game still owes the player.</summary>
public sealed class UpdateControllerState : XmlNodeSerializable<UpdateControllerState>
{
    /// <summary>The version that the player last started.</summary>
    public string LastVersion { get; set; } = "";

    public bool HavePendingReward { get; set; }

    /// <summary>The group of players that came over with the same update.</summary>
    public string MigrationCohort { get; set; } = "";

    public NewCurrencyConversionInfo NewCurrencyConversionInfo { get; set; } = new();

    public UpdateControllerState Load(XmlNode node)
    {
        LastVersion = node.GetAttrValue("last_version", "");
        HavePendingReward = node.GetAttrValue("pending_reward", false);
        MigrationCohort = node.GetAttrValue("cohort", "");
        NewCurrencyConversionInfo = node.LoadFromXPath("new_currency_conversion_info", new NewCurrencyConversionInfo())!;
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("last_version", LastVersion);
        element.AddAttrValue("pending_reward", HavePendingReward);
        element.AddAttrValue("cohort", MigrationCohort);
        element.SaveToNewChild("new_currency_conversion_info", NewCurrencyConversionInfo);
    }
}
