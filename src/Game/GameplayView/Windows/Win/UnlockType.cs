namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>What a won level has opened to the player.</summary>
public enum UnlockType
{
    Unknown = -1,
    Booster = 0,
    Upgrade = 1,
    Farm = 3,
}
