namespace Tillory.Core.Controller.State;

/// <summary>What this game knows of its copy in the cloud.</summary>
public sealed class PlayerStateControllerState : XmlNodeSerializable<PlayerStateControllerState>
{
    /// <summary>The version last exchanged; -1 for none.</summary>
    [Saved("last_updated_version")] public int LastUpdatedVersion { get; set; } = -1;

    /// <summary>The <see cref="FarmGlance.Mark"/> of the farm when it was last exchanged.</summary>
    [Saved("exchanged", SkipDefault = true)] public string Exchanged { get; set; } = "";

    /// <summary>
    /// The player has preferred this farm to all that the cloud held up to this version. Machines that have exchanged nothing later follow. -1 for never.
    /// </summary>
    [Saved("chosen_at", SkipDefault = true)] public int ChosenAt { get; set; } = -1;

    /// <summary>The reward for the first login was given.</summary>
    [Saved("login_reward_received")] public bool LoginRewardReceived { get; set; }
}
