namespace Tillory.Core.Controller.State;

/// <summary>How long the player has played.</summary>
public sealed class TimeInGameControllerState : XmlNodeSerializable<TimeInGameControllerState>
{
    /// <summary>Seconds.</summary>
    [Saved("total_time_in_game")] public float TotalTimeInGame { get; set; }
}
