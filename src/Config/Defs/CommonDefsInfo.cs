namespace Tillory.Core.Config;

/// <summary>Numbers that hold for every level and every player.</summary>
public sealed class CommonDefsInfo : IParseableConfig
{
    /// <summary>The part of a customer's patience that comes back with each dish served.</summary>
    [ConfigValue("serve_add"), Optional, CustomRange(0, 1)] public float ServeAdd { get; private set; } = 0.25f;

    [ConfigValue("farmer_moving_speed"), Optional, AtLeast(1)] public float FarmerMovingSpeed { get; private set; } = 1500;

    /// <summary>What machines need for a dish while the shield is active.</summary>
    [ConfigValue("instant_cooking_machine_time", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta InstantCookingMachineTime { get; private set; }

    /// <summary>With less patience left than this part, a customer gives no tip.</summary>
    [ConfigValue("tips_timer_low_value"), Optional, CustomRange(0, 1)] public float TipsTimerLowValue { get; private set; }

    /// <summary>The tip at full patience, as a part of the order's price.</summary>
    [ConfigValue("tips_max_size"), CustomRange(0, 1)] public float TipsMaxSize { get; private set; }

    /// <summary>Points for a served dish where dishes are the goal.</summary>
    [ConfigValue("dish_soft_value"), AtLeast(1)] public int DishSoftValue { get; private set; }

    /// <summary>Points for a like where likes are the goal.</summary>
    [ConfigValue("like_soft_value"), AtLeast(1)] public int LikeSoftValue { get; private set; }

    [ConfigValue("max_farmer_orders"), Optional, AtLeast(1)] public int MaxFarmerOrders { get; private set; } = int.MaxValue;

    /// <summary>The pages where players get the newest version.</summary>
    [ConfigValue("store_link_google"), Optional, CustomValue("WebPage")] public string StoreLinkGoogle { get; private set; } = "";
    [ConfigValue("store_link_apple"), Optional, CustomValue("WebPage")] public string StoreLinkApple { get; private set; } = "";
    [ConfigValue("store_link_microsoft"), Optional, CustomValue("WebPage")] public string StoreLinkMicrosoft { get; private set; } = "";
    [ConfigValue("store_link_amazon"), Optional, CustomValue("WebPage")] public string StoreLinkAmazon { get; private set; } = "";
    [ConfigValue("store_link_linux"), Optional, CustomValue("WebPage")] public string StoreLinkLinux { get; private set; } = "";

    [ConfigValue("facebook_login_reward_soft"), Optional] public int FacebookLoginRewardSoft { get; private set; }

    /// <summary>What a new player begins with.</summary>
    [ConfigValue("initial_soft")] public int InitialSoft { get; private set; }

    /// <summary>With so many upgrades missing for the next level, a booster is recommended for it.</summary>
    [ConfigValue("booster_recom_upgrades_deficit"), Optional] public int BoostersRecomUpgradeDeficit { get; private set; }

    /// <summary>How fast customers lose patience while they are calmed.</summary>
    [ConfigValue("zen_speed_coefficient"), CustomRange(0, 1)] public float ZenSpeedCoefficient { get; private set; }

    [ConfigValue("hard_level_win_soft_reward"), Optional] public int HardLevelWinSoftReward { get; private set; }
    [ConfigValue("superhard_level_win_soft_reward"), Optional] public int SuperHardLevelWinSoftReward { get; private set; }

    /// <summary>After so many losses a booster is suggested.</summary>
    [ConfigValue("booster_suggestion_on_lose_interval"), Optional] public int BoosterSuggestionOnLoseInterval { get; private set; }

    /// <summary>What players of before version 0.28 get for each of their old panic buttons.</summary>
    [ConfigValue("migrate_0280_panic_button_mult"), Optional] public float Migrate0280PanicButtonMultiplier { get; private set; }
}
