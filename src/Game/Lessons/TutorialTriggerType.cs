namespace Tillory.Tutorial;

/// <summary>What starts a lesson. The comments tell what the event is about, which a trigger can ask for too.</summary>
public enum TutorialTriggerType
{
    Unknown = -1,

    /// <summary>A level of the campaign is open. The number of the level in its farm, from 0 on.</summary>
    PreRegularLevelStarted = 1,

    /// <inheritdoc cref="PreRegularLevelStarted"/>
    PreRegularOrEndlessLevelStarted = 2,

    /// <summary>Something has burnt. The food.</summary>
    FoodSpoiled = 10,

    /// <summary>The first level with this machine is open. The upgrade.</summary>
    UpgradeUnlocked = 50,

    /// <summary>The level is open that gives this booster to the player. The booster.</summary>
    BoosterUnlocked = 51,

    /// <summary>The window's class.</summary>
    WindowAppeared = 100,

    /// <summary>The window's class.</summary>
    WindowClosed = 101,

    /// <summary>The upgrade.</summary>
    DeliveryStarted = 150,

    /// <summary>The event.</summary>
    EventMapOpened = 151,

    /// <summary>The game starts it by its name.</summary>
    Manual = 2000,
}
