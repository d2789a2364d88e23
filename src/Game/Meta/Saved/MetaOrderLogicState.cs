namespace Tillory.Core.Controller.State;

/// <summary>What a market or a café has earned.</summary>
public sealed class MetaOrderLogicState : XmlNodeSerializable<MetaOrderLogicState>
{
    /// <summary>They wait for the player.</summary>
    [Saved("coins")] public int StoredCoins { get; set; }

    /// <summary>Coins a second.</summary>
    [Saved("coins_acquire_speed")] public float AverageCoinsAcquireSpeed { get; set; }

    /// <summary>From then on it earns like a closed game. <see cref="DateTime.MinValue"/> for a new one.</summary>
    [Saved("save_time")] public DateTime SaveTime { get; set; }
}
