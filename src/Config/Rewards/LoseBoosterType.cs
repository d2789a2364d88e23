namespace Tillory.Common;

/// <summary>What lets a lost level go on.</summary>
public enum LoseBoosterType
{
    Unknown = -1,
    Customers = 0,
    Time = 1,
    SecondChance = 2,
}
