using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what a customer pays, and lets coins fly from there to the count in the bar.</summary>
public sealed class VisitorPayAnim : GameComponent
{
    private const float PopTime = .3f, HoldTime = 1, FadeTime = .1f, FlySpeed = 2230, CoinInterval = .05f;
    private const int CoinsWithoutTips = 3;

    private VisitorPlace _seat = null!;
    private FarmTopUiLayout _bar = null!;
    private Motion? _pay;
    private int _price, _priceFrame, _awaited;
    private bool _hasTips;

    public required CanvasGroup MoneyGroup { get; init; }
    public required Label TotalPriceText { get; init; }

    /// <summary>Beside the price when the customer gave more than it.</summary>
    public required Node TipsRoot { get; init; }

    public required ParticleSystem Sparks { get; init; }

    /// <summary>All of them fly when there were tips.</summary>
    [Count(CoinsWithoutTips, -1, true)] public List<Node> Coins { get; init; } = [];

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
        FarmCounterIcon counter = _bar.PointsIcon;
        _pay?.Kill();
        Reset();
        TotalPriceText.Text = _price.ToString();
        TipsRoot.Active = _hasTips;
        MoneyGroup.Node.LocalScale = new Vector2(.3f);
        _pay = Motion.Sequence(this).On(MotionClock.Manual)
            .Then(MoneyGroup.FadeTo(1, FadeTime))
            .At(0, MoneyGroup.Node.ScaleTo(1, PopTime).Eased(Ease.OutBack))
            .At(0, Sparks.Play)
            .At(0, () => SoundHelper.PlaySound(StartSound))
            .Wait(HoldTime)
            .Then(MoneyGroup.FadeTo(0, FadeTime))
            .With(FlyCoins(counter.Node))
            .OnDone(() =>
            {
                SoundHelper.PlaySound(FinishSound);
                counter.BounceWithSparks();
                Land();
            });
    }

    private void Reset()
    {
        MoneyGroup.Alpha = 0;
        foreach (Node coin in Coins) coin.Active = false;
    }

    /// <summary>What the farmer hands over at once is paid together.</summary>
    private void OnFoodApplied(FoodApplied food)
    {
        if (food.Visitor != _seat.Visitor) return;
        if (_priceFrame != Time.Frame) _price = 0;
        _priceFrame = Time.Frame;
        _price += food.FoodPrice + food.Tips;
        _hasTips = food.Tips > 0;
        if (_seat.Visitor is not { ActiveOrdersCount: 0, IsSpawnedByStrikeTutorial: false }) return;
        _awaited += _price;
        _bar.AwaitCoins(_price);
    }

    private void Land()
    {
        _bar.CountCoins(_awaited);
        _awaited = 0;
        EventManager.Fire(new CoinsLanded());
    }

    private Motion FlyCoins(Node target)
    {
        var flights = Motion.Sequence();
        var end = new Vector2(target.Position.X, target.Position.Y);
        for (int i = 0; i < (_hasTips ? Coins.Count : CoinsWithoutTips); i++)
        {
            Node coin = Coins[i];
            coin.LocalPosition = default;
            var start = new Vector2(coin.Position.X, coin.Position.Y);
            flights.At(CoinInterval * i, () => coin.Active = true);
            flights.At(CoinInterval * i,
                coin.MoveInBowTo(start with { Y = end.Y }, end, Vector2.Distance(start, end) / FlySpeed).Eased(Ease.InSine).OnDone(() => coin.Active = false));
        }
        return flights;
    }
}
