/*
 * Shows one booster before a level and keeps whether, and for what reason, it comes along. Init
 * must run before the button is used, since nearly everything else reads the level and the
 * controllers it stores. Clicks, booster events and outside calls end in Toggle or TakeFree, which
 * get a reason from FindContext and store it through SetContext. That announces a switch between
 * on and off, then lets Refresh redraw the button from ContextType, the amount and the lock.
 * Update only keeps the remaining unlimited time current.
 */
namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>A booster that the player can take along into a level. One that costs nothing comes along by itself, and cannot be left behind.</summary>
public sealed class WindowBoosterButton : WindowPart, IUpdate
{
    private GameState _state = null!;
    private BaseWindowsHelper _windows = null!;
    private LevelId _levelId = new();

    /// <summary>
    /// Has to be set before Init, which asks for the lock, the amount and the pictures by this
    /// type.
    /// </summary>
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;
    public required Button ToggleBoosterButton { get; init; }
    public required Image BackgroundImage { get; init; }

    /// <summary>Of a booster that the player does not have.</summary>
    public required Image BoosterIcon { get; init; }

    /// <summary>Moves the picture of one that can be taken along.</summary>
    public required FigureGraphic BoosterIconAnim { get; init; }

    /// <summary>Where it holds the picture.</summary>
    [SlotName(nameof(BoosterIconAnim))] public required string BoosterIconSlotName { get; init; }

    [AnimationName(nameof(BoosterIconAnim))] public required string BoosterIconIdleAnimName { get; init; }

    /// <summary>Takes the place of <see cref="BoosterIconIdleAnimName"/> where the booster would help most.</summary>
    [AnimationName(nameof(BoosterIconAnim))] public required string BoosterIconWorkRecommendedAnimName { get; init; }

    /// <summary>Plays when the player chooses it.</summary>
    [AnimationName(nameof(BoosterIconAnim))] public required string BoosterIconWorkAnimName { get; init; }

    /// <summary>Plays after <see cref="BoosterIconWorkAnimName"/>.</summary>
    [AnimationName(nameof(BoosterIconAnim))] public required string BoosterIconHighlightedAnimName { get; init; }

    /// <summary>Says from which level on the booster comes.</summary>
    public required Node LockedRoot { get; init; }

    public required LocaleTextDynamic LockedText { get; init; }

    /// <summary>The player has none and can buy some.</summary>
    public required Node AddRoot { get; init; }

    public required Node BoosterAmountRoot { get; init; }
    public required Label BoosterAmountText { get; init; }

    /// <summary>How long the player may still use it without end.</summary>
    public required Node BoosterTimeRoot { get; init; }

    public required Label BoosterTimeText { get; init; }
    public required Node CheckmarkRoot { get; init; }

    /// <summary>It was given for an ad.</summary>
    public required Node FreeBoosterRoot { get; init; }

    public required Node BestPlankRoot { get; init; }

    /// <summary>The light behind it.</summary>
    public required FigureGraphic BoostersIconRecommendedAnim { get; init; }

    /// <summary>Says that the shield would do nothing in this level.</summary>
    public required WindowTooltip TractorLockedTooltip { get; init; }

    public float TractorLockedTooltipShowDuration { get; init; } = 3;

    /// <summary>Why the booster comes along; <see cref="LevelBoosterContextType.Unknown"/> while it does not.</summary>
    public LevelBoosterContextType ContextType { get; private set; }

    /// <summary>
    /// Derived from the reason, so the two cannot disagree.
    /// </summary>
    public bool IsActive => ContextType != LevelBoosterContextType.Unknown;

    /// <summary>It would help most in this level.</summary>
    public bool IsRecommended { get; private set; }

    private BoostersController Boosters => _state.BoostersController;
    private bool IsUnlocked => Boosters.IsBoosterUnlocked(BoosterType);
    private bool IsUnlimited => Boosters.IsUnlimitedBoosterActive(BoosterType);
    private bool IsChosenByTutorial => Boosters.ForceActiveTutorialBoosterType == BoosterType;
    /// <summary>
    /// A free booster passes Toggle's checks for stock and machines, and Toggle will not switch it
    /// off.
    /// </summary>
    private bool IsFree => IsChosenByTutorial || IsUnlimited || HasAdBooster;

    private bool HasAdBooster
    {
        get
        {
            AdvertisementController ads = _state.AdvertisementController;
            // The gift counts from the moment it is received until it is used, and never in a
            // strike event level.
            return !_levelId.IsStrikeEvent && ads.AdBoosterType == BoosterType && ads is { IsAdBoosterReceived: true, IsAdBoosterUsed: false };
        }
    }

    public void Init(LevelId levelId, bool isRecommended, BaseWindowsHelper windows, GameState state)
    {
        _levelId = levelId;
        IsRecommended = isRecommended;
        _windows = windows;
        _state = state;
        ToggleBoosterButton.Interactable = IsUnlocked;
        // A locked button gets no listeners, so neither presses nor booster events reach it.
        if (IsUnlocked)
        {
            Listen(ToggleBoosterButton, OnClick);
            Listen<BoosterAmountChanged>(OnAmountChanged);
            Listen<UnlimitedBoosterActiveChanged>(OnUnlimitedChanged);
        }
        LockedRoot.Active = !IsUnlocked;
        if (!IsUnlocked) LockedText.SetTextFormat("Common.BoosterButton.FromLevel", Boosters.GetUnlockLevelNumber(BoosterType));
        Refresh();
        // A free booster is switched on without a press. One that is already on stays on, because
        // Toggle refuses to switch off what is free.
        if (IsFree) Toggle();
    }

    public void Deinit()
    {
        // Set directly and not through SetContext, so closing the window neither fires
        // BoosterActiveChanged nor redraws. Init does not clear the reason itself.
        ContextType = LevelBoosterContextType.Unknown;
        TractorLockedTooltip.Hide();
    }

    /// <summary>
    /// The order of the cases matters: what is on goes off unless free, what is missing leads to
    /// the shop, a useless shield gets a remark, and only then is the booster switched on. With an
    /// amount of 0 and nothing free, the buy window is tried and ContextType stays Unknown.
    /// </summary>
    public void Toggle()
    {
        if (IsActive)
        {
            if (!IsFree) SetContext(LevelBoosterContextType.Unknown);
        }
        else if (!IsFree && !Boosters.HasBooster(BoosterType))
        {
            _windows.TryShowBuyBoosterWindow(BoosterType);
        }
        else if (!IsFree && BoosterType == BoosterType.Shield && !HasMachineForShield())
        {
            TractorLockedTooltip.Show(TractorLockedTooltipShowDuration);
        }
        else
        {
            // Comes before the animations, because the redraw makes the animated picture active
            // and hides the still one.
            SetContext(FindContext());
            BoosterIconAnim.Player.Play(BoosterIconWorkAnimName);
            BoosterIconAnim.Player.Queue(BoosterIconHighlightedAnimName);
        }
    }

    /// <summary>Brings back the booster of a lost level.</summary>
    public void TryActivate()
    {
        // Without this check, Toggle would switch off a booster that is already on.
        if (!IsActive) Toggle();
    }

    /// <summary>The player has just been given it. If one of the player's own was to come along, that one stays at home.</summary>
    public void TakeFree()
    {
        // Going from Regular to Ad keeps it active, so no event is fired, but the checkmark gives
        // way to the free mark.
        if (IsActive) SetContext(FindContext());
        else Toggle();
    }

    public void Update()
    {
        // The text is rewritten only on ticks, and only while the time is on display.
        if (BoosterTimeRoot.Active && TimerUpdater.Instance.ShouldTick) UpdateTime();
    }

    /// <summary>
    /// Days are tested first because 25 hours are also 1500 minutes. 90 minutes fail the first test
    /// and are shown as hours with minutes.
    /// </summary>
    private static string TextOf(TimeDelta time) => time switch
    {
        { Hours: >= 24 } => time.PrettyDaysWithHours(),
        { Minutes: >= 60 } => time.PrettyHoursWithMinutes(),
        _ => time.PrettyWithMinutes(),
    };

    private void OnClick()
    {
        // The press is announced even if Toggle then only opens the shop or shows the tooltip.
        EventManager.Fire(new WindowBoosterButtonClicked(BoosterType));
        Toggle();
    }

    private void OnAmountChanged(BoosterAmountChanged change)
    {
        if (change.BoosterType == BoosterType) Refresh();
    }

    private void OnUnlimitedChanged(UnlimitedBoosterActiveChanged change)
    {
        if (change.BoosterType != BoosterType) return;
        // When unlimited use begins, the reason is found anew. When it ends, an ad or the tutorial
        // may still keep the booster free; otherwise it is switched off and does not fall back to
        // the player's own stock.
        if (IsFree) TakeFree();
        else if (IsActive) Toggle();
    }

    private LevelBoosterContextType FindContext()
    {
        // The first reason that fits wins: tutorial, ad, unlimited, then the player's own. A
        // running lesson changes only the reason; IsFree does not ask for it, so stock is still
        // needed.
        if (IsChosenByTutorial || RunningLesson.IsActive) return LevelBoosterContextType.Tutorial;
        if (HasAdBooster) return LevelBoosterContextType.Ad;
        return IsUnlimited ? LevelBoosterContextType.Unlimited : LevelBoosterContextType.Regular;
    }

    private void SetContext(LevelBoosterContextType context)
    {
        // Read before ContextType changes, because IsActive follows from it. A change from one
        // reason to another is redrawn but not announced.
        bool wasActive = IsActive;
        ContextType = context;
        if (IsActive != wasActive) EventManager.Fire(new BoosterActiveChanged(BoosterType, IsActive));
        Refresh();
    }

    /// <summary>
    /// A regular level is judged by its farm, an endless one by the level itself, a strike event by
    /// the machines listed for its current level. Without that list, or for other types, the shield
    /// is allowed.
    /// </summary>
    private bool HasMachineForShield() => _levelId.Type switch
    {
        LevelIdType.Regular => _state.UpgradesController.IsAnyAffectedByTractorUpgradeUnlocked(_levelId.FarmName),
        LevelIdType.Endless => _state.UpgradesController.IsAnyAffectedByTractorUpgradeUnlockedEndless(_levelId),
        LevelIdType.StrikeEvent => _state.StrikeEventController.ActiveEventCurLevelInfo is not { } level || level.UpgradeInfos.Exists(IsAffectedByShield),
        _ => true,
    };

    private bool IsAffectedByShield(StrikeEventLevelUpgradeInfo machine) =>
        machine.UpgradeLevel >= 0 && _state.UpgradesController.GetUpgradeInfo(_levelId.FarmName, machine.UpgradeName) is { } upgrade
        && (upgrade.IsAffectedByBoosterTractor || upgrade.Levels.ElementAtOrDefault(machine.UpgradeLevel) is { IsAffectedByBoosterShield: true });

    private void Refresh()
    {
        int amount = Boosters.GetBoosterAmount(BoosterType);
        // Amount, plus sign and recommendation belong to an unlocked booster not yet chosen. With
        // an amount of 0 and a recommendation, the plus sign, the plank and the living picture
        // show together.
        bool isOffered = IsUnlocked && !IsActive;
        SharedSpriteSetup sprites = _state.SpriteSetupController.SharedSpriteSetup!;
        BackgroundImage.Sprite = sprites.GetSharedSprite(IsActive ? SharedSpriteType.BoosterBackground : SharedSpriteType.BoosterBackgroundDisabled);
        BoosterAmountText.Text = $"{amount}";
        BoosterAmountRoot.Active = isOffered && amount > 0;
        AddRoot.Active = isOffered && amount == 0;
        CheckmarkRoot.Active = ContextType is LevelBoosterContextType.Regular or LevelBoosterContextType.Tutorial;
        FreeBoosterRoot.Active = ContextType == LevelBoosterContextType.Ad;
        BoosterTimeRoot.Active = ContextType == LevelBoosterContextType.Unlimited;
        if (BoosterTimeRoot.Active) UpdateTime();
        BestPlankRoot.Active = BoostersIconRecommendedAnim.Node.Active = isOffered && IsRecommended;
        // An unlocked booster that is not chosen looks disabled when the player has none, unless
        // it is recommended.
        ShowIcon(sprites, isAlive: IsActive || isOffered && (amount > 0 || IsRecommended));
    }

    private void UpdateTime() =>
        BoosterTimeText.Text = TextOf(TimeDelta.FromSec(MathF.Max(0, MathF.Ceiling(Boosters.GetUnlimitedBoosterTimeLeft(BoosterType).Sec))));

    private void ShowIcon(SharedSpriteSetup sprites, bool isAlive)
    {
        BoosterIcon.Enabled = !isAlive;
        BoosterIconAnim.Node.Active = isAlive;
        if (!isAlive)
        {
            BoosterIcon.Sprite = sprites.GetBoosterDisabledIconSprite(BoosterType);
            return;
        }
        // The animation is shared by the boosters, and the picture is put into its slot. The slot
        // must exist under this name.
        BoosterIconAnim.Player.Slot(BoosterIconSlotName)!.Picture = sprites.GetBoosterIconSprite(BoosterType);
        string waiting = IsRecommended ? BoosterIconWorkRecommendedAnimName : BoosterIconIdleAnimName;
        // Refresh also runs when amounts change, so a waiting animation already playing is not
        // started over. While the booster is on, the animations from Toggle are left alone.
        if (!IsActive && BoosterIconAnim.Player.Current?.Name != waiting) BoosterIconAnim.Player.Play(waiting, loop: true);
    }
}
