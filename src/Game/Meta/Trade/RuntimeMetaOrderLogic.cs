namespace Tillory.Common.Meta;

/// <summary>The coins that a market or a café has earned. They wait there for the player, and grow while the game is closed.</summary>
public sealed class RuntimeMetaOrderLogic
{
    private readonly IMetaOrderProvider _owner;
    private readonly RuntimeMetaGridState _grid;
    private readonly BalanceController _balance;
    private readonly MetaController _town;
    private readonly TimeController _time;

    private DateTime _lastSaveTime;

    // How fast coins come in is measured over one window of time after another.
    private float _speed, _window, _windowTimeLeft;
    private int _windowCoins;

    /// <param name="saved">Null for a new building.</param>
    public RuntimeMetaOrderLogic(
        MetaOrderLogicState? saved, IMetaOrderProvider owner, RuntimeMetaGridState grid, BalanceController balance, MetaController town, TimeController time)
    {
        _owner = owner;
        _grid = grid;
        _balance = balance;
        _town = town;
        _time = time;
        StoredCoins = saved?.StoredCoins ?? 0;
        _speed = saved?.AverageCoinsAcquireSpeed ?? 0;
        _lastSaveTime = saved?.SaveTime ?? DateTime.MinValue;
        _window = _windowTimeLeft = OrderLogicInfo.CoinsAcquireSpeedCalculationInterval.Sec;
    }

    public EventBus<int> OnStoredCoinsChanged { get; } = new();

    /// <summary>There was no room for any more coins.</summary>
    public EventBus OnStoreAboveMaxCoinsAttempt { get; } = new();

    public int StoredCoins { get; private set; }
    public int MaxStoredCoins => OrderLogicInfo.MaxStoredCoins;
    public int CoinsPerOrder => OrderLogicInfo.CoinsPerOrder;

    /// <summary>That of now: the configs may change while the town lives.</summary>
    private MetaOrderLogicInfo OrderLogicInfo => _town.GetOrderLogicInfo(_owner.Type) ?? new MetaOrderLogicInfo();

    /// <summary>Adds what came in while the game was closed, once, as soon as it is known how long that was.</summary>
    public void PostLoad()
    {
        if (_lastSaveTime == DateTime.MinValue || !_time.IsAvailable) return;
        float away = (float)(_time.InterpolatedTime - _lastSaveTime).TotalSeconds;
        _lastSaveTime = DateTime.MinValue;
        AddCoinsOf(away);
    }

    /// <summary>Adds what came in while nobody saw the town.</summary>
    /// <param name="seconds">How long that was.</param>
    public void AddCoinsOf(float seconds)
    {
        // Will be counted with the time before.
        if (_lastSaveTime != DateTime.MinValue) return;
        MetaOrderLogicInfo info = OrderLogicInfo;
        float earned = _speed * seconds * info.CoinsOfflineCalculationCoefficient;
        float given = Math.Clamp(seconds / info.OfflineMaxGainTime.Sec, 0, 1) * info.MaxStoredCoins;
        int coins = Math.Min((int)MathF.Round(Math.Max(earned, given)), info.MaxStoredCoins - StoredCoins);
        if (coins > 0) SetStoredCoins(StoredCoins + coins);
    }

    public void Tick(float tickTime)
    {
        PostLoad();
        if (!_owner.CanAcceptOrders) return;
        _windowTimeLeft -= tickTime;
        if (_windowTimeLeft > 0) return;
        _speed = _window > 0 ? _windowCoins / _window : 0;
        _windowCoins = 0;
        _window = OrderLogicInfo.CoinsAcquireSpeedCalculationInterval.Sec;
        _windowTimeLeft += _window;
    }

    /// <summary>A customer has paid.</summary>
    public void OnOrderCompleted()
    {
        AddCoins(CoinsPerOrder);
        _windowCoins += CoinsPerOrder;
    }

    /// <summary>The player collects the coins.</summary>
    public void ApplyStoredCoins()
    {
        int coins = StoredCoins;
        if (coins <= 0) return;
        // One save: the coins are either here or in the purse.
        using UnsaveGroup payment = _town.Owner.BeginUnsaveGroup(saveAnyways: false);
        SetStoredCoins(0);
        _grid.BeforeEdit?.TakeCoins(_owner.Id, _time.InterpolatedTime);
        _balance.AddSoft(coins, "meta_market");
        _town.OnOrderSoftReceived(coins);
    }

    public MetaOrderLogicState GetState() => new()
    {
        StoredCoins = StoredCoins,
        AverageCoinsAcquireSpeed = _owner.CanAcceptOrders ? _speed : 0,
        SaveTime = _lastSaveTime == DateTime.MinValue ? _time.InterpolatedTime : _lastSaveTime,
    };

    internal void AddCoins(int coins)
    {
        int max = MaxStoredCoins;
        if (coins <= 0) return;
        // More than fits may lie here since there was more room.
        if (StoredCoins >= max) OnStoreAboveMaxCoinsAttempt.Fire();
        else SetStoredCoins(Math.Min(StoredCoins + coins, max));
    }

    private void SetStoredCoins(int coins)
    {
        StoredCoins = coins;
        OnStoredCoinsChanged.Fire(coins);
    }
}
