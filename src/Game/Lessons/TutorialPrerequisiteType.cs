namespace Tillory.Tutorial;

/// <summary>What must be true before a lesson can begin. The next level is the one that the player would play now.</summary>
public enum TutorialPrerequisiteType
{
    Unknown = -1,

    FarmerCanTakeItem = 0,

    /// <summary>Somewhere in the kitchen.</summary>
    HasBurnedFood = 1,

    /// <summary>It is in the farmer's hands.</summary>
    HoldsBurnedFood = 2,

    /// <summary>The farmer holds some, or has a hand free for what lies in the kitchen.</summary>
    CanTrashBurnedFood = 3,

    /// <summary>The next level gives this booster to the player.</summary>
    BoosterUnlockLevel = 100,

    IsBoosterUnlocked = 110,

    /// <summary>The booster was taken along into this level.</summary>
    IsBoosterActive = 120,

    IsBoosterNotActive = 121,
    PlayerHasBooster = 130,
    NextLevelTargetType = 200,
    NextLevelDifficultyGrade = 250,
    NextLevelHasOnlyLimit = 300,

    /// <summary>Written "America,3".</summary>
    NextLevelIdIs = 330,

    NextLevelAttemptsMoreThan = 340,
    NextLevelAttemptsEquals = 341,
    NotAllLevelsCompleted = 350,
    CurLevelHasNotLimit = 400,
    IsTutorialNotComplete = 500,

    /// <summary>The player can pay for what the first farm's shop recommends first.</summary>
    CanBuyFirstRecommendedUpgrade = 600,

    /// <summary>The upgrade and its level: "Cow,1".</summary>
    UpgradeAcquired = 601,

    /// <summary>The shop recommends something, and not what <see cref="CanBuyFirstRecommendedUpgrade"/> is about.</summary>
    HasNonFirstRecommendedUpgrade = 602,

    PlayerBoughtUpgradesBefore = 603,
    IsAnyBoosterShieldAffectedTutorialUnlockedOnCurLevel = 604,

    /// <summary>The upgrade and its level: "Cow,1".</summary>
    UpgradeNotAcquired = 605,

    FeatureEnabled = 700,
    FeatureDisabled = 701,

    /// <summary>The player began with an older version of the game.</summary>
    StartApplicationVersionIsLess = 900,

    StrikeEventFirstWin = 1000,
    StrikeEventFirstLose = 1001,
    StrikeEventCurLevelIndexEquals = 1002,
    CurrentSceneName = 1100,

    /// <summary>The window before a level of the campaign is open.</summary>
    ActivePlayWindowRegularLevel = 1200,

    MetaCanRestoreRestorationStep = 2003,
    MetaNextRestorationObjectStepEquals = 2100,
    MetaCanBuild = 2200,
    MetaNotBuilt = 2201,
    MetaNotStored = 2202,
    MetaHasMarketWithStoredCoins = 2300,
    MetaHasUnclaimedCompleteProgressReward = 2400,
}
