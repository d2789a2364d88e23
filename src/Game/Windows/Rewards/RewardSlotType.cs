namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>The kinds of gifts. They have pictures of their own, and fly to different places.</summary>
public enum RewardSlotType
{
    Unknown = -1,
    Soft = 0,
    Lives = 2,
    UnlimitedLives = 3,
    Booster = 4,

    /// <summary>Building material.</summary>
    Collectible = 5,

    /// <summary>Whatever a window adds to the reward.</summary>
    Misc = 6,

    UnlimitedBooster = 7,

    /// <summary>Something for the town.</summary>
    MetaObject = 8,

    Suns = 9,
}
