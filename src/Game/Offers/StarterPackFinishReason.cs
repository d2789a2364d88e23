namespace Tillory.Core.Controller.State;

public enum StarterPackFinishReason
{
    Unknown = 0,
    Time = 1,

    /// <summary>The player has come too far in the game for it.</summary>
    Progress = 2,

    Acquired = 3,
    Config = 4,
}
