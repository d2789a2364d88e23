namespace Tillory.Core.Config;

/// <summary>The coins that a market or a café earns. They wait there until the player collects them.</summary>
public sealed class MetaOrderLogicInfo : IParseableConfig
{
    [ConfigValue("coins_per_order"), AtLeast(1)] public int CoinsPerOrder { get; private set; }
    [ConfigValue("stored_coins_max"), AtLeast(1)] public int MaxStoredCoins { get; private set; }

    /// <summary>The time over which it is measured how fast coins come in.</summary>
    [ConfigValue("coins_calc_interval", Format = TimeDeltaFormat.Complex)] public TimeDelta CoinsAcquireSpeedCalculationInterval { get; private set; }

    /// <summary>While the game is closed, coins come in at this part of that speed.</summary>
    [ConfigValue("coins_calc_coef")] public float CoinsOfflineCalculationCoefficient { get; private set; }

    /// <summary>After so long away the player finds the place full of coins, however slow it was.</summary>
    [ConfigValue("offline_max_gain_time", Format = TimeDeltaFormat.Complex)] public TimeDelta OfflineMaxGainTime { get; private set; }
}
