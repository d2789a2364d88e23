namespace Tillory.Core.Controller.State;

/// <summary>What an update of the game still owes the player.</summary>
public sealed class UpdateControllerState : XmlNodeSerializable<UpdateControllerState>
{
    /// <summary>The version that the player last started.</summary>
    [Saved("last_version")] public string LastVersion { get; set; } = "";

    [Saved("pending_reward")] public bool HavePendingReward { get; set; }

    /// <summary>The group of players that came over with the same update.</summary>
    [Saved("cohort")] public string MigrationCohort { get; set; } = "";

    [Saved("new_currency_conversion_info")] public NewCurrencyConversionInfo NewCurrencyConversionInfo { get; set; } = new();
}
