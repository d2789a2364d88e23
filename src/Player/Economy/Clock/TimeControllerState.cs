namespace Tillory.Core.Controller.State;

/// <summary>What the clock must remember.</summary>
public sealed class TimeControllerState : XmlNodeSerializable<TimeControllerState>
{
    /// <summary>Where a server tells the time: how late it was in the game when the player was last here.</summary>
    [Saved("last_server_time")] public DateTime LastServerTimeOnStart { get; set; }

    /// <summary>What has begun since a server last told the time, and by how many seconds the device's clock was ahead of the game's then.</summary>
    [Saved("begun")] public Dictionary<string, int> Begun { get; private set; } = [];

    /// <summary>For testing: how far all times are moved.</summary>
    [Saved("time_cheat_offset")] public TimeDelta TimeCheatOffset { get; set; }
}
