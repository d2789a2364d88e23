namespace Tillory.Common;

/// <summary>Tutorials that the game starts by name, at the right moment.</summary>
public static class ManuallyStartedTutorialNames
{
    public const string HardLevelLose = "Manual_HardLevelLose";
    public const string StrikeEventStart = "Manual_Strike_StartEvent";
    public const string StrikeEventFinished = "Manual_Strike_RewardClaimed";
    public const string StrikeEventExit = "Manual_Strike_Exit";
    public const string MetaMainHouseRestoration = "MetaMainHouseRestoration";
    public const string MetaWheatFieldRestoration = "MetaWheatFieldRestoration";
    public const string MetaHouseRestoration = "MetaHouseRestoration";
    public const string MetaMarketBuilding = "MetaMarketBuilding";
    public const string MetaMarketReward = "MetaMarketReward";
    public const string MetaCompleteProgressReward = "MetaCompleteProgressReward";
    public const string FarmUpgradesShop = "Common_FarmUpgradesShop";

    public static IReadOnlyList<(BoosterType Type, string Name)> PreLevelBoosterTutorialNames { get; } =
        [.. BoosterTypes.PreGame.Select(static type => (type, $"Manual_Booster_{type}"))];

    public static IReadOnlyList<string> PanicButtonTutorialNames { get; } = ["Booster_PanicButton_New", "Booster_PanicButton_Old"];

    /// <summary>In the order in which the town's ruins come.</summary>
    public static IReadOnlyList<string> MetaRestorationObjectUnlockTutorialNames { get; } =
        [MetaMainHouseRestoration, "MetaBarnRestoration", MetaWheatFieldRestoration, "MetaChickenCoopRestoration", MetaHouseRestoration];

    /// <summary>What may have to be explained when something in the town has been repaired. Whoever moves into a house wants to go to a market.</summary>
    public static IReadOnlyList<string> AfterRepairTutorialNames { get; } =
        [.. MetaRestorationObjectUnlockTutorialNames, MetaMarketBuilding, MetaCompleteProgressReward];

    /// <summary>What may have to be explained when the player comes to the town.</summary>
    public static IReadOnlyList<string> TownTutorialNames { get; } =
        [.. MetaRestorationObjectUnlockTutorialNames, MetaMarketBuilding, MetaMarketReward, MetaCompleteProgressReward];
}
