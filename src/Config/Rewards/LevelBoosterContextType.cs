namespace Tillory.Core.Controller;

/// <summary>Where a booster of the current level comes from.</summary>
public enum LevelBoosterContextType
{
    Unknown = 0,

    /// <summary>The player's own.</summary>
    Regular = 1,

    /// <summary>A tutorial wants it.</summary>
    Tutorial = 2,

    /// <summary>For an ad watched before the level.</summary>
    Ad = 3,

    /// <summary>The player may use it without end.</summary>
    Unlimited = 4,
}
