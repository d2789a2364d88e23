namespace Tillory.Core.Controller.State;

/// <summary>Saved as a number.</summary>
public enum StrikeEventFinishReason
{
    Unknown = 0,
    Timer = 1,
    Win = 2,
    Config = 3,
}
