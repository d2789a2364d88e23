using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>One of the dishes in an order bubble.</summary>
public sealed class VisitorOrderSlotView : GameComponent
{
    private const float ApplyAnimDuration = .4f, FadeStart = .12f, FadeTime = .12f, FlightHeight = 200, FlyingScale = .85f;
    private const float ServedAlpha = .4f, ShrinkTime = .5f;

    private VisitorOrderView _bubble = null!;
    private Level _level = null!;
    private Visitor? _visitor;
    private VisitorOrderSlot? _slot;
    private Motion? _served, _next, _shrink;
    private bool _isShown;

    public required DishView DishView { get; init; }

    public required SpriteView DishViewBackground { get; init; }

    /// <summary>Behind the dishes of customers who are not like all others, unless they are calm.</summary>
    public required Sprite SpecialDishViewBackgroundSprite { get; init; }

    /// <summary>Shown when anything will do.</summary>
    public required Node AnyFoodView { get; init; }

    /// <summary>The frame around the dish: it waits for the dish that was served, and ticks it off.</summary>
    public required FigureView DishAnimation { get; init; }

    [AnimationName(nameof(DishAnimation))] public required string DishActiveAnimationName { get; init; }
    [AnimationName(nameof(DishAnimation))] public required string DishAppliedAnimationName { get; init; }

    /// <summary>Where dishes are counted: what was served waits to fly there.</summary>
    [AnimationName(nameof(DishAnimation))] public required string DishAppliedAnimationName_DishLevel { get; init; }

    /// <summary>Brings the next dish to the place of one that was served.</summary>
    public required FigureView EcoLoverAnimation { get; init; }

    [AnimationName(nameof(EcoLoverAnimation))] public required string EcoLoverAnimationName { get; init; }

    /// <summary>The served dish on its way from the farmer's hand.</summary>
    public required DishView ApplyAnimDishView { get; init; }

    public SoundClip? DishSound { get; init; }

    /// <summary>The dish is shown, or was served a moment ago.</summary>
    public bool IsActive => _isShown || _served is { IsActive: true };

    /// <summary>What the customer wants here; empty when nobody does.</summary>
    public string FoodName => _slot?.FoodName ?? "";

    private bool IsDishesLevel => _level.CurLevelInfoProvider.LevelTargetType == LevelTarget.Dishes;

    public void CommonInit(VisitorOrderView bubble, Level level)
    {
        _bubble = bubble;
        _level = level;
        DishView.Init(level);
        ApplyAnimDishView.Init(level);
    }

    public void Init(Visitor visitor, VisitorOrderSlot slot)
    {
        _visitor = visitor;
        _slot = slot;
        Listen(slot.OnActiveChanged, OnActiveChanged);
        Listen(slot.OnDishApplied, OnDishApplied);
        Listen(slot.OnDishReplaced, OnDishReplaced);
        Show(slot.IsActive);
    }

    public void Deinit()
    {
        _served?.Kill();
        _next?.Kill();
        _shrink?.Kill();
        _served = null;
        StopListening();
        _visitor = null;
        _slot = null;
    }

    private void Show(bool isShown)
    {
        _shrink?.Kill();
        _isShown = Node.Active = isShown;
        Node.LocalScale = Vector2.One;
        ApplyAnimDishView.Node.Active = EcoLoverAnimation.Node.Active = false;
        if (!isShown) return;
        DishViewBackground.Sprite = _bubble.IsSpecial ? SpecialDishViewBackgroundSprite : _bubble.CurBubbleSetup.DishViewBackgroundSprite;
        DishAnimation.Node.Active = true;
        DishAnimation.Player.Play(DishActiveAnimationName, loop: true);
        AnyFoodView.Active = _slot!.IsAnyFood;
        DishView.SetAlpha(1);
        DishView.SetDish(!_slot.IsAnyFood ? _level.DishHelper.GetDishFromAliasOrFoodName(_slot.FoodName) : null);
    }

    private void OnActiveChanged(VisitorOrderSlot.IsActiveChanged change)
    {
        if (change.Reason == VisitorOrderSlot.ActiveChangeReason.DishApplied) return;
        if (change.IsActive) Show(true);
        else if (_isShown) Shrink();
        _bubble.UpdateSize();
    }

    /// <summary>The customer is told at once; what the player sees takes a little longer.</summary>
    private void OnDishApplied(VisitorOrderSlot.SlotDishApplied served)
    {
        _isShown = false;
        PlayServed(served, OnServedSeen);
        _visitor?.TryFinish();
    }

    private void OnDishReplaced(VisitorOrderSlot.SlotDishApplied served)
    {
        _slot!.IsLocked = true;
        PlayServed(served, ShowNext);
    }

    private void PlayServed(VisitorOrderSlot.SlotDishApplied served, Action then)
    {
        if (Attendance.IsUnattended)
        {
            then();
            return;
        }
        Node hand = FarmerView.GetHandDishView(_level.Farmer, served.FarmerHandType).Node, flying = ApplyAnimDishView.Node;
        var start = new Vector2(hand.Position.X, hand.Position.Y);
        var end = new Vector2(DishView.Node.Position.X, DishView.Node.Position.Y);
        flying.Active = true;
        flying.Position = new Vector3(start, 0);
        flying.LocalScale = new Vector2(FlyingScale);
        ApplyAnimDishView.SetDish(served.Dish);
        ApplyAnimDishView.SetAlpha(1);
        string animation = IsDishesLevel ? DishAppliedAnimationName_DishLevel : DishAppliedAnimationName;
        DishView.SetAlpha(ServedAlpha);
        DishAnimation.Player.Play(animation);
        _served?.Kill();
        _served = Motion.Sequence(this).On(MotionClock.Manual)
            .Then(flying.MoveInBowTo(Vector2.Lerp(start, end, .5f) + new Vector2(0, FlightHeight), end, ApplyAnimDuration).Eased(Ease.InSine))
            .At(FadeStart, Motion.To(this, static () => 1, ApplyAnimDishView.SetAlpha, 0, FadeTime))
            .At(ApplyAnimDuration, () => flying.Active = AnyFoodView.Active = false)
            .Wait(DishAnimation.Player.SecondsOf(animation) - ApplyAnimDuration)
            .At(ApplyAnimDuration, Motion.To(this, static () => ServedAlpha, DishView.SetAlpha, 0, FadeTime))
            .OnDone(then);
    }

    private void OnServedSeen()
    {
        _served = null;
        Shrink();
        _bubble.UpdateSize();
        if (!_bubble.VisitorOrderSlotViews.Exists(static slot => slot.IsActive) && DishSound != null) SoundHelper.PlaySound(DishSound);
        if (IsDishesLevel) _bubble.OnDishGained.Fire(this);
        _bubble.OnSlotApplyAnimFinished();
    }

    private void ShowNext()
    {
        _served = null;
        AnyFoodView.Active = DishAnimation.Node.Active = false;
        DishView.SetDish(null);
        EcoLoverAnimation.Node.Active = true;
        EcoLoverAnimation.Player.Play(EcoLoverAnimationName);
        _next = Motion.Sequence(this).On(MotionClock.Manual).Wait(EcoLoverAnimation.Player.SecondsOf(EcoLoverAnimationName)).OnDone(() =>
        {
            Show(true);
            _slot!.IsLocked = false;
        });
    }

    private void Shrink()
    {
        _isShown = false;
        _shrink?.Kill();
        _shrink = Node.ScaleTo(0, ShrinkTime).OwnedBy(this).OnDone(() => Node.Active = false);
    }
}
