namespace Tillory.Common;

/// <summary>Which part of the game a level belongs to.</summary>
public enum LevelIdType
{
    Unknown = 0,
    Regular = 1,
    Endless = 2,
    StrikeEvent = 3,
}
