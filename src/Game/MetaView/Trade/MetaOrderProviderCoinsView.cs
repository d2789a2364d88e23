using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>The coins that a market or a café has earned. A tap collects them.</summary>
public sealed class MetaOrderProviderCoinsView : MetaObjectPart<IMetaOrderProvider>
{
    /// <summary>Coins a second.</summary>
    private const float AnimationSpeed = 10;

    /// <summary>Seconds, however many coins there are.</summary>
    private const float MaxAnimationTime = 2;

    private const float RootPunchAnimationDuration = .5f;
    private static readonly Vector2 RootPunchAnimationValue = new(.2f);

    private int _shownCoins;
    private Motion? _countdownAnimation, _shakeAnimation;

    public required Button Root { get; init; }

    /// <summary>Shakes when there is no room for more. Not the button itself, which gives way under the finger.</summary>
    public required Node AnimationRoot { get; init; }

    public required Label CoinsCountText { get; init; }

    /// <summary>From here they fly to the others when they are collected.</summary>
    public required Node CoinsAnimOriginTransform { get; init; }

    /// <summary>There are no coins yet, but people may bring some at any moment.</summary>
    public bool WillShow => !Root.Node.Active && CanShowRoot;

    private bool CanShowRoot => State.CanAcceptOrders && Town.BuildManager.MetaObjectPlacer.SelectedState?.Id != State.Id;

    protected override void Begin()
    {
        Root.Node.Active = false;
        if (State.OrderLogic is not { } orders) return;
        SetText(orders.StoredCoins);
        Refresh();
        Listen(Root, Collect);
        Listen(orders.OnStoredCoinsChanged, Count);
        Listen(orders.OnStoreAboveMaxCoinsAttempt, Shake);
        Listen(Town.BuildManager.OnCurModeChanged, _ => Refresh());
    }

    private void Collect()
    {
        int coins = State.OrderLogic!.StoredCoins;
        if (coins < 1) return;
        State.OrderLogic.ApplyStoredCoins();
        Vector3 place = CoinsAnimOriginTransform.Position;
        Town.Windows.ShowCoinsFly(coins, new Vector2(place.X, place.Y));
        EventManager.Fire(new MetaMarketRewardCollected());
    }

    private void Refresh()
    {
        if (!CanShowRoot) Finish();
        Root.Node.Active = CanShowRoot && (State.OrderLogic!.StoredCoins > 0 || _countdownAnimation != null);
    }

    /// <summary>Coin by coin to the new number.</summary>
    private void Count(int coins)
    {
        Finish();
        if (!CanShowRoot)
        {
            SetText(coins);
            return;
        }
        Root.Node.Active = true;
        _countdownAnimation = Motion.To(this, () => _shownCoins, value => SetText((int)MathF.Round(value)), coins,
            Math.Min(Math.Abs(coins - _shownCoins) / AnimationSpeed, MaxAnimationTime)).Eased(Ease.Linear).OnDone(OnCounted);
    }

    private void OnCounted()
    {
        _countdownAnimation = null;
        Refresh();
    }

    /// <summary>There is no room for more.</summary>
    private void Shake()
    {
        if (_countdownAnimation != null || _shakeAnimation is { IsPlaying: true }) return;
        _shakeAnimation = AnimationRoot.PunchScale(RootPunchAnimationValue, RootPunchAnimationDuration);
    }

    private void Finish()
    {
        _shakeAnimation?.CompleteSilently();
        _countdownAnimation?.Kill();
        _countdownAnimation = null;
    }

    private void SetText(int coins)
    {
        if (Changes(ref _shownCoins, coins) || CoinsCountText.Text.Length == 0) CoinsCountText.Text = $"{coins}";
    }
}
