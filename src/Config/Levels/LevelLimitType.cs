namespace Tillory.Common;

/// <summary>What loses a level at once.</summary>
public enum LevelLimitType
{
    None = 0,
    NoBurn = 1,
    NoLoseCustomer = 2,
    NoTrash = 3,
    Unknown = 4,
}
