using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>What a customer wants and how long they will wait for it: a bubble as wide as their wishes.</summary>
public sealed class VisitorOrderView : GameComponent, ILateUpdate
{
    private const float SizeChangeAnimDuration = .3f, MiddlePatience = .5f, LittlePatience = .2f, ZenIdleTime = 5, PanicButtonInset = 28;
    private const float HurrySpeed = 9, HurryScale = .18f;

    private static readonly Color NormalColor = new(.05859375f, .76171875f, .05859375f);
    private static readonly Color WaitColor = new(.97265625f, .87890625f, .08984375f);
    private static readonly Color AngryColor = new(1, .26171875f, .1171875f);

    private Level _level = null!;
    private Visitor? _visitor;
    private Motion? _sizeChange;
    private Vector2[] _slotPlaces = [];
    private int _shownSlots;
    private bool _isSatisfied, _isPaid;

    /// <summary>The whole bubble.</summary>
    public required Node OrderViewRoot { get; init; }

    public required SpriteView BubbleBackground { get; init; }
    public required BubbleSetup NormalBubbleSetup { get; init; }

    /// <summary>Of customers whom nothing can upset.</summary>
    public required BubbleSetup ZenBubbleSetup { get; init; }

    /// <summary>The bubble of customers who are not like all others, unless they are calm.</summary>
    public required Sprite SpecialBackground { get; init; }

    /// <summary>The bar that shows patience, cut from the top.</summary>
    public required SpriteView WaitProgressBar { get; init; }

    public required SpriteView WaitProgressBarBackground { get; init; }
    public required Node WaitProgressBarRoot { get; init; }

    /// <summary>Glows while the last of the patience runs out.</summary>
    public required Node WaitProgressBarAlarm { get; init; }

    /// <summary>Takes the place of the other bar where likes are counted.</summary>
    public required VisitorLikeProgressBar LikesProgressBar { get; init; }

    public required SpriteView LikesProgressBarBackground { get; init; }
    public required Node LikesProgressBarRoot { get; init; }

    /// <summary>All that is seen of a customer's calm.</summary>
    public required Node WaitProgressBarZenFX { get; init; }

    /// <summary>A flower on the bar.</summary>
    public required FigureView WaitProgressBarZenAnimation { get; init; }

    /// <summary>Light and petals around the customer, in step with the flower.</summary>
    public required FigureView VisitorZenAnimation { get; init; }

    /// <summary>Again and again, with some idle seconds between.</summary>
    [AnimationName(nameof(WaitProgressBarZenAnimation))]
    public required string WaitProgressBarZenWorkAnimationName { get; init; }

    [AnimationName(nameof(WaitProgressBarZenAnimation))]
    public required string WaitProgressBarZenIdleAnimationName { get; init; }

    public required Node PanicButtonAnimationRoot { get; init; }

    /// <summary>The panic button, pressed by nobody.</summary>
    public required FigureView PanicButtonAnimation { get; init; }

    /// <summary>The light in which it works.</summary>
    public required FigureView PanicLightAnimation { get; init; }

    [AnimationName(nameof(PanicButtonAnimation))]
    public required string PanicButtonAnimationName { get; init; }

    [NotNullOrEmptyCollection] public List<VisitorOrderSlotView> VisitorOrderSlotViews { get; init; } = [];

    /// <summary>How wide the bubble is for one dish, for two and for three.</summary>
    [NotNullOrEmptyCollection] public List<float> Widths { get; init; } = [];

    /// <summary>Everything was served, and the player has seen it: time to pay.</summary>
    public EventBus<Visitor> OnPayAnim { get; } = new();

    /// <summary>The last dish was served, where likes are counted.</summary>
    public EventBus<Visitor> OnLikesGained { get; } = new();

    /// <summary>A dish was served, where dishes are counted. Tells whose place it had.</summary>
    public EventBus<VisitorOrderSlotView> OnDishGained { get; } = new();

    /// <summary>How the bubble looks in this level.</summary>
    public BubbleSetup CurBubbleSetup => IsCalm ? ZenBubbleSetup : NormalBubbleSetup;

    /// <summary>The customer is not like all others, and it shows.</summary>
    public bool IsSpecial => !IsCalm && _visitor is { IsNormal: false };

    /// <summary>How many dishes the bubble shows.</summary>
    private int ActiveSlotViewsNum
    {
        get
        {
            int count = 0;
            foreach (VisitorOrderSlotView slot in VisitorOrderSlotViews)
                if (slot.IsActive) count++;
            return count;
        }
    }

    private bool IsCalm => _level.CurLevelInfoProvider.AreVisitorsCalm;
    private bool IsLikesLevel => _level.CurLevelInfoProvider.LevelTargetType == LevelTarget.Likes;

    public void CommonInit(Level level)
    {
        _level = level;
        foreach (VisitorOrderSlotView slot in VisitorOrderSlotViews) slot.CommonInit(this, level);
        _slotPlaces = [.. VisitorOrderSlotViews.Select(static slot => new Vector2(slot.Node.LocalPosition.X, slot.Node.LocalPosition.Y))];
        WaitProgressBarRoot.Active = !IsLikesLevel;
        LikesProgressBarRoot.Active = IsLikesLevel;
        WaitProgressBarZenFX.Active = IsCalm;
        WaitProgressBarBackground.Sprite = CurBubbleSetup.WaitProgressBarBackgroundSprite;
        WaitProgressBar.Sprite = CurBubbleSetup.WaitProgressBarForegroundSprite;
        LikesProgressBarBackground.Sprite = CurBubbleSetup.LikesProgressBarBackgroundSprite;
        LikesProgressBar.SetSprites(CurBubbleSetup.LikesProgressBarForegroundSprites);
        PanicButtonAnimationRoot.Active = OrderViewRoot.Active = false;
    }

    public void Init(Visitor visitor)
    {
        _visitor = visitor;
        _isSatisfied = _isPaid = false;
        BubbleBackground.Sprite = IsSpecial ? SpecialBackground : CurBubbleSetup.BubbleBackgroundSprite;
        LikesProgressBar.Node.Active = IsLikesLevel;
        LikesProgressBarBackground.Alpha = 1;
        if (IsCalm) ShowCalm();
        WaitProgressBarAlarm.Active = false;
        for (int i = 0; i < VisitorOrderSlotViews.Count; i++)
        {
            VisitorOrderSlotViews[i].Node.LocalPosition = new Vector3(_slotPlaces[i], 0);
            VisitorOrderSlotViews[i].Init(visitor, visitor.Slots[i]);
            Listen(visitor.Slots[i].OnActiveChanged, OnSlotActiveChanged);
        }
        _shownSlots = ActiveSlotViewsNum;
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
        WaitProgressBarZenAnimation.Player.Clear();
        VisitorZenAnimation.Player.Clear();
        OrderViewRoot.Active = PanicButtonAnimationRoot.Active = false;
    }

    /// <summary>The bubble grows and shrinks with what it shows, and the dishes close up.</summary>
    public void UpdateSize()
    {
        int shown = ActiveSlotViewsNum;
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
        if (ActiveSlotViewsNum > 0 || _visitor is not { HaveActivePendingOrders: false }) return;
        OrderViewRoot.Active = false;
        PlayVisitorPayAnim();
    }

    void ILateUpdate.LateUpdate()
    {
        if (_visitor is not { } visitor || !OrderViewRoot.Active) return;
        float patience = visitor.WaitTimer;
        WaitProgressBar.FillAmount = patience;
        if (LikesProgressBarRoot.Active) LikesProgressBar.SetProgress(patience);
        WaitProgressBar.Color = WaitProgressBarZenFX.Active ? Color.White : GetColor(patience);
        bool isHurried = WaitProgressBarAlarm.Active = patience < LittlePatience;
        WaitProgressBarRoot.LocalScale = new Vector2(isHurried ? 1 + HurryScale * (float)Math.Abs(Math.Sin(Time.Now * HurrySpeed)) : 1);
    }

    private static Color GetColor(float patience) => patience switch
    {
        < LittlePatience => AngryColor,
        < MiddlePatience => Color.Lerp(AngryColor, WaitColor, (patience - LittlePatience) / (MiddlePatience - LittlePatience)),
        _ => Color.Lerp(WaitColor, NormalColor, (patience - MiddlePatience) / (1 - MiddlePatience)),
    };

    private float GetWidth(int slots) => Widths[Math.Clamp(slots - 1, 0, Widths.Count - 1)];

    /// <summary>The bubble's left end stays where it is.</summary>
    private void SetWidth(float width) => BubbleBackground.Size = BubbleBackground.Size with { X = width };

    private void PlayVisitorPayAnim()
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
        if (state == Visitor.State.Walking && _isSatisfied) PlayVisitorPayAnim();
    }

    private void OnSlotActiveChanged(VisitorOrderSlot.IsActiveChanged change)
    {
        if (change.Reason != VisitorOrderSlot.ActiveChangeReason.DishApplied || !IsLikesLevel
            || _visitor is not { HaveActiveSlots: false, HaveActivePendingOrders: false } visitor)
        {
            return;
        }
        LikesProgressBar.Node.Active = false;
        OnLikesGained.Fire(visitor);
    }

    private void ShowCalm()
    {
        Play(WaitProgressBarZenAnimation.Player);
        Play(VisitorZenAnimation.Player);

        void Play(FigurePlayer player)
        {
            player.Play(WaitProgressBarZenWorkAnimationName);
            player.Queue(WaitProgressBarZenIdleAnimationName, loop: true);
            player.QueueEmpty(delay: ZenIdleTime).Started += () => Play(player);
        }
    }

    private void OnPanicButtonUsed()
    {
        PanicButtonAnimationRoot.Active = true;
        PanicButtonAnimation.Node.LocalPosition = PanicButtonAnimation.Node.LocalPosition with { X = BubbleBackground.Size.X - PanicButtonInset };
        PanicLightAnimation.Player.Play(PanicButtonAnimationName);
        PanicButtonAnimation.Player.Play(PanicButtonAnimationName).Completed += () => PanicButtonAnimationRoot.Active = false;
    }

    /// <summary>The pictures of a bubble and its bars.</summary>
    public sealed class BubbleSetup
    {
        public required Sprite BubbleBackgroundSprite { get; init; }

        /// <summary>Behind each dish.</summary>
        public required Sprite DishViewBackgroundSprite { get; init; }

        public required Sprite WaitProgressBarBackgroundSprite { get; init; }
        public required Sprite WaitProgressBarForegroundSprite { get; init; }
        public required Sprite LikesProgressBarBackgroundSprite { get; init; }

        /// <summary>One for each like, from the last to go to the first.</summary>
        [Count(4, true)] public List<Sprite> LikesProgressBarForegroundSprites { get; init; } = [];
    }
}
