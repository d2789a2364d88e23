namespace Tillory.Common;

/// <summary>What ends a level: its time, or its last customer.</summary>
public enum LevelType
{
    Time = 0,
    Visitors = 1,
    Unknown = -1,
}
