namespace Tillory.Behaviour.Gameplay;

/// <summary>What a machine is doing.</summary>
public enum CookingStage
{
    /// <summary>The level has not begun.</summary>
    Unknown = -1,

    Idle = 0,
    Cooking = 1,

    /// <summary>Done, and what is done stays good here.</summary>
    Ready = 2,

    /// <summary>Done, and about to burn.</summary>
    Overcooking = 3,

    /// <summary>Burnt.</summary>
    Perished = 4,
}
