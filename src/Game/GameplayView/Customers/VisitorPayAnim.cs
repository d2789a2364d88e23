using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what a customer pays, and lets coins fly from there to the count in the bar.</summary>
public sealed class VisitorPayAnim : GameComponent
{
    private const float FadeDuration = .1f, WaitDuration = 1, ParticleSystemStartDelay = .2f, FlySpeed = 2230, CoinOffset = .05f;

    private VisitorPlace _seat = null!;
    private FarmTopUiLayout _bar = null!;
    private Motion? _pay;
    private int _price, _priceFrame;
    private bool _hasTips;

    /// <summary>Coins that pop up, and stay while the price is read.</summary>
    public required FigureGraphic MoneyAnimation { get; init; }

    [AnimationName(nameof(MoneyAnimation))] public required string InTransitionAnimationName { get; init; }

    /// <summary>For a customer who gave more than the price.</summary>
    [AnimationName(nameof(MoneyAnimation))] public required string InWithTipsTransitionAnimationName { get; init; }

    public required Label TotalPriceText { get; init; }
    public required ParticleSystem Sparks { get; init; }

    /// <summary>They fly when there were no tips.</summary>
    [NotNullOrEmptyCollection] public List<VisitorPayAnimItem> MoneyIcons { get; init; } = [];

    [NotNullOrEmptyCollection] public List<VisitorPayAnimItem> MoneyWithTipsIcons { get; init; } = [];

    public SoundClip? StartSound { get; init; }
    public SoundClip? FinishSound { get; init; }

    public void Init(VisitorPlace seat, FarmTopUiLayout bar)
    {
        _seat = seat;
        _bar = bar;
        Reset();
        Listen<FoodApplied>(OnFoodApplied);
    }

    public void PlayAnim()
    {
        string popUp = _hasTips ? InWithTipsTransitionAnimationName : InTransitionAnimationName;
        _pay?.Kill();
        Reset();
        TotalPriceText.Text = _price.ToString();
        MoneyAnimation.Node.Active = true;
        MoneyAnimation.Player.Play(popUp);
        _pay = Motion.Sequence(this)
            .Wait(MoneyAnimation.Player.SecondsOf(popUp))
            .At(ParticleSystemStartDelay, Sparks.Play)
            .Then(TotalPriceText.FadeTo(1, FadeDuration * 3))
            .Then(() => SoundHelper.PlaySound(StartSound))
            .Wait(WaitDuration)
            .Then(() => MoneyAnimation.Node.Active = false)
            .Then(TotalPriceText.FadeTo(0, FadeDuration))
            .With(FlyCoins(_bar.PointsAnimation.Node))
            .OnDone(Land);
    }

    private void Reset()
    {
        TotalPriceText.Alpha = 0;
        MoneyAnimation.Node.Active = false;
        foreach (VisitorPayAnimItem coin in MoneyIcons) coin.Hide();
        foreach (VisitorPayAnimItem coin in MoneyWithTipsIcons) coin.Hide();
    }

    /// <summary>What the farmer hands over at once is paid together.</summary>
    private void OnFoodApplied(FoodApplied food)
    {
        if (food.Visitor != _seat.Visitor) return;
        if (_priceFrame != Time.Frame) _price = 0;
        _priceFrame = Time.Frame;
        _price += food.FoodPrice + food.Tips;
        _hasTips = food.Tips > 0;
    }

    private void Land()
    {
        SoundHelper.PlaySound(FinishSound);
        _bar.PointsAnimation.BounceWithSparks();
        EventManager.Fire(new CoinsLanded());
    }

    private Motion FlyCoins(Node target)
    {
        var flights = Motion.Sequence();
        var end = new Vector2(target.Position.X, target.Position.Y);
        float seconds = Vector2.Distance(new Vector2(Node.Position.X, Node.Position.Y), end) / FlySpeed;
        List<VisitorPayAnimItem> coins = _hasTips ? MoneyWithTipsIcons : MoneyIcons;
        for (int i = 0; i < coins.Count; i++) flights.At(CoinOffset * i, coins[i].Show).At(CoinOffset * i, coins[i].Fly(end, seconds));
        return flights;
    }
}
