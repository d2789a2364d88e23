namespace Tillory.Core.Controller.State;

/// <summary>What the clock must remember.</summary>
public sealed class TimeControllerState : XmlNodeSerializable<TimeControllerState>
{
    /// <summary>The latest time that a server told, carried on by our own clock.</summary>
    [Saved("last_server_time")] public DateTime LastServerTimeOnStart { get; set; }

    /// <summary>For testing: how far all times are moved.</summary>
    [Saved("time_cheat_offset")] public TimeDelta TimeCheatOffset { get; set; }
}
