using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>What a customer wants and how long they will wait for it: a bubble as wide as their wishes.</summary>
public sealed class VisitorOrderView : GameComponent, ILateUpdate
{
    private const float SizeChangeAnimDuration = .3f, MiddlePatience = .5f, LittlePatience = .2f, PanicTime = .5f;
    private const float HurrySpeed = 9, HurryScale = .18f;

    private static readonly Color NormalColor = new(.05859375f, .76171875f, .05859375f);
    private static readonly Color WaitColor = new(.97265625f, .87890625f, .08984375f);
    private static readonly Color AngryColor = new(1, .26171875f, .1171875f);

    private Level _level = null!;
    private Visitor? _visitor;
    private Motion? _sizeChange, _panic;
    private Vector2[] _slotPlaces = [];
    private int _shownSlots;
    private bool _isSatisfied, _isPaid;

    /// <summary>The whole bubble.</summary>
    public required Node OrderViewRoot { get; init; }

    public required SpriteView BubbleBackground { get; init; }

    /// <summary>The bubble of a customer whom nothing can upset.</summary>
    public required Sprite ZenBackground { get; init; }

    public required Sprite NormalBackground { get; init; }

    /// <summary>The bar that shows patience, cut from the top.</summary>
    public required SpriteView WaitProgressBar { get; init; }

    public required Node WaitProgressBarRoot { get; init; }

    /// <summary>Glows while the last of the patience runs out.</summary>
    public required Node WaitProgressBarAlarm { get; init; }

    /// <summary>Takes the place of the other bar where likes are counted.</summary>
    public required VisitorLikeProgressBar LikesProgressBar { get; init; }

    public required Node LikesProgressBarRoot { get; init; }

    /// <summary>A flower on the bar of a calm customer.</summary>
    public required Node WaitProgressBarZenFX { get; init; }

    /// <summary>The light in which the panic button works.</summary>
    public required Node PanicButtonAnimationRoot { get; init; }

    [NotNullOrEmptyCollection] public List<VisitorOrderSlotView> VisitorOrderSlotViews { get; init; } = [];

    /// <summary>How wide the bubble is for one dish, for two and for three.</summary>
    [NotNullOrEmptyCollection] public List<float> Widths { get; init; } = [];

    /// <summary>Everything was served, and the player has seen it: time to pay.</summary>
    public EventBus<Visitor> OnPayAnim { get; } = new();

    /// <summary>The last dish was served, where likes are counted.</summary>
    public EventBus<Visitor> OnLikesGained { get; } = new();

    /// <summary>A dish was served, where dishes are counted. Tells whose place it had.</summary>
    public EventBus<VisitorOrderSlotView> OnDishGained { get; } = new();

    private bool IsLikesLevel => _level.CurLevelInfoProvider.LevelTargetType == LevelTarget.Likes;

    public void CommonInit(Level level)
    {
        _level = level;
        foreach (VisitorOrderSlotView slot in VisitorOrderSlotViews) slot.CommonInit(this, level);
        _slotPlaces = [.. VisitorOrderSlotViews.Select(static slot => new Vector2(slot.Node.LocalPosition.X, slot.Node.LocalPosition.Y))];
        WaitProgressBarRoot.Active = !IsLikesLevel;
        PanicButtonAnimationRoot.Active = OrderViewRoot.Active = false;
    }

    public void Init(Visitor visitor)
    {
        _visitor = visitor;
        _isSatisfied = _isPaid = false;
        bool isCalm = _level.CurLevelInfoProvider.AreVisitorsCalm;
        BubbleBackground.Sprite = isCalm ? ZenBackground : NormalBackground;
        WaitProgressBarZenFX.Active = isCalm;
        LikesProgressBarRoot.Active = IsLikesLevel;
        WaitProgressBarAlarm.Active = false;
        for (int i = 0; i < VisitorOrderSlotViews.Count; i++)
        {
            VisitorOrderSlotViews[i].Node.LocalPosition = new Vector3(_slotPlaces[i], 0);
            VisitorOrderSlotViews[i].Init(visitor, visitor.Slots[i]);
            Listen(visitor.Slots[i].OnActiveChanged, OnSlotActiveChanged);
        }
        _shownSlots = CountShownSlots();
        SetWidth(GetWidth(_shownSlots));
        Listen(visitor.OnStateChanged, OnVisitorStateChanged);
        Listen(visitor.OnPanicButtonUsed, OnPanicButtonUsed);
        Listen<LevelFinished>(_ => OrderViewRoot.Active = false);
        OrderViewRoot.Active = false;
    }

    public void Deinit()
    {
        if (_visitor == null) return;
        _visitor = null;
        StopListening();
        foreach (VisitorOrderSlotView slot in VisitorOrderSlotViews) slot.Deinit();
        _sizeChange?.Kill();
        OrderViewRoot.Active = false;
    }

    /// <summary>The bubble grows and shrinks with what it shows, and the dishes close up.</summary>
    public void UpdateSize()
    {
        int shown = CountShownSlots();
        if (shown == 0 || shown == _shownSlots) return;
        _shownSlots = shown;
        _sizeChange?.Kill();
        _sizeChange = Motion.Sequence(this)
            .On(MotionClock.Manual)
            .Then(Motion.To(this, () => BubbleBackground.Size.X, SetWidth, GetWidth(shown), SizeChangeAnimDuration));
        int place = 0;
        foreach (VisitorOrderSlotView slot in VisitorOrderSlotViews)
            if (slot.IsActive) _sizeChange.At(0, slot.Node.MoveLocallyTo(_slotPlaces[place++], SizeChangeAnimDuration));
    }

    /// <summary>The player has seen that a dish was served.</summary>
    public void OnSlotApplyAnimFinished()
    {
        if (CountShownSlots() > 0 || _visitor is not { HaveActivePendingOrders: false }) return;
        OrderViewRoot.Active = false;
        Pay();
    }

    void ILateUpdate.LateUpdate()
    {
        if (_visitor is not { } visitor || !OrderViewRoot.Active) return;
        float patience = visitor.WaitTimer;
        WaitProgressBar.FillAmount = patience;
        if (LikesProgressBarRoot.Active) LikesProgressBar.Progress = patience;
        WaitProgressBar.Color = WaitProgressBarZenFX.Active ? Color.White : GetColor(patience);
        bool isHurried = WaitProgressBarAlarm.Active = patience < LittlePatience;
        WaitProgressBarRoot.LocalScale = new Vector2(isHurried ? 1 + HurryScale * MathF.Abs(MathF.Sin((float)Time.Now * HurrySpeed)) : 1);
    }

    private static Color GetColor(float patience) => patience switch
    {
        < LittlePatience => AngryColor,
        < MiddlePatience => Color.Lerp(AngryColor, WaitColor, (patience - LittlePatience) / (MiddlePatience - LittlePatience)),
        _ => Color.Lerp(WaitColor, NormalColor, (patience - MiddlePatience) / (1 - MiddlePatience)),
    };

    private int CountShownSlots()
    {
        int count = 0;
        foreach (VisitorOrderSlotView slot in VisitorOrderSlotViews)
            if (slot.IsActive) count++;
        return count;
    }

    private float GetWidth(int slots) => Widths[Math.Clamp(slots - 1, 0, Widths.Count - 1)];

    /// <summary>The bubble's left end stays where it is.</summary>
    private void SetWidth(float width) => BubbleBackground.Size = BubbleBackground.Size with { X = width };

    private void Pay()
    {
        if (_isPaid || _visitor == null) return;
        _isPaid = true;
        OnPayAnim.Fire(_visitor);
    }

    private void OnVisitorStateChanged(Visitor.State state)
    {
        if (state == Visitor.State.Happy) _isSatisfied = true;
        else if (state == Visitor.State.Waiting) OrderViewRoot.Active = true;
        else if (state is Visitor.State.Walking or Visitor.State.FinalAngry or Visitor.State.LimitLossWaiting) OrderViewRoot.Active = false;
        if (state == Visitor.State.Walking && _isSatisfied) Pay();
    }

    private void OnSlotActiveChanged(VisitorOrderSlot.IsActiveChanged change)
    {
        if (change.Reason != VisitorOrderSlot.ActiveChangeReason.DishApplied || !IsLikesLevel
            || _visitor is not { HaveActiveSlots: false, HaveActivePendingOrders: false } visitor)
        {
            return;
        }
        LikesProgressBarRoot.Active = false;
        OnLikesGained.Fire(visitor);
    }

    private void OnPanicButtonUsed()
    {
        _panic?.Kill();
        PanicButtonAnimationRoot.Active = true;
        PanicButtonAnimationRoot.LocalScale = new Vector2(.4f);
        _panic = PanicButtonAnimationRoot.ScaleTo(1.3f, PanicTime).OwnedBy(this).OnDone(() => PanicButtonAnimationRoot.Active = false);
    }
}
