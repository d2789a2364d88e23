namespace Tillory.Common.Meta;

/// <summary>The coins that a market or a café has earned. They wait there for the player, and grow while the game is closed.</summary>
/// <param name="saved">Null for a new building.</param>
public sealed class RuntimeMetaOrderLogic(
    MetaOrderLogicState? saved, IMetaOrderProvider owner, BalanceController balance, MetaController town, TimeController time)
{
    public EventBus<int> OnStoredCoinsChanged { get; } = new();

    /// <summary>There was no room for any more coins.</summary>
    public EventBus OnStoreAboveMaxCoinsAttempt { get; } = new();

    public int StoredCoins => throw new NotImplementedException();
    public int MaxStoredCoins => throw new NotImplementedException();
    public int CoinsPerOrder => throw new NotImplementedException();

    /// <summary>Adds what came in while the game was closed, once.</summary>
    public void PostLoad() => throw new NotImplementedException($"{saved}{owner}{balance}{town}{time}");

    public void Tick(float tickTime) => throw new NotImplementedException();

    /// <summary>A customer has paid.</summary>
    public void OnOrderCompleted() => throw new NotImplementedException();

    /// <summary>The player collects the coins.</summary>
    public void ApplyStoredCoins() => throw new NotImplementedException();

    public void CheatAddStoredCoins(int coins) => throw new NotImplementedException();

    public MetaOrderLogicState GetState() => throw new NotImplementedException();
}
