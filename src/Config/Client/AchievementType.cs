/*
 * Identifies the achievements, for which AchievementsConfig holds the store's names and the target
 * values. Since saves hold the member's name, renaming a member would cut it off from what players
 * have already saved.
 */
namespace Tillory.Core.Common;

/// <summary>Saved by name.</summary>
public enum AchievementType
{
    /// <summary>
    /// Also what AchievementInfo.Type holds until parsing sets it.
    /// </summary>
    None = 0,
    AmericaFinished = 1,
    SunnyOilProduced = 2,
    BurgerPlaceBurgersSold = 3,
    GreeceFinished = 4,
    WindmillFarmCornMealProduced = 5,
    AnimalFinished = 6,
    LakehouseFishSold = 7,
    SummitFinished = 8,
    FlowerFinished = 9,
    AutumnCakesSold = 10,
    BeachBananasCollected = 11,
    ProvinceFinished = 12,
    SoftCollected = 13,
    SoftSpent = 14,
    LevelCompletedWithAllPreLevelBoosters = 15,
    MetaBuildingsBuilt = 16,
    StrikeEventLevelStarted = 17,
    StrikeEventCompleted = 18,
    UpgradeDeliveriesSpedUp = 19,
    LevelCompletedWith5Attempts = 20,
    MetaMainHouseFullyRestored = 21,
    FarmerHandsAndTraysFull = 22,
    MetaBakeryBuilt = 23,
    MetaBetaMarketBuilt = 24,
}
