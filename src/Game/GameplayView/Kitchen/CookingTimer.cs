using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// The round clock over a machine. It fills while something cooks, and again, in the colour of danger, while what is done begins to burn.
/// With a booster it tells that the machine is fast, works by itself and burns nothing.
/// </summary>
public sealed class CookingTimer : BaseFoodCookingView
{
    private const float PulseStart = .5f, PulseStrength = -.1f, PulseDuration = .35f, PulseElasticity = .5f;

    private BaseCurLevelInfoProvider _level = null!;
    private SharedSpriteSetup _sprites = null!;
    private bool _isSoundStarted;
    private Motion? _pulse, _turn;

    public required CookingTimerType Type { get; init; }

    /// <summary>Holds both parts of the clock.</summary>
    public required Node TimerRoot { get; init; }

    public required SpriteView Background { get; init; }
    public required SpriteView ProgressBar { get; init; }

    /// <summary>Changes what comes off the clock while the dish begins to burn.</summary>
    public required ParticleSystemController OvercookParticleSystemController { get; init; }

    /// <summary>Takes as long as the burning.</summary>
    public required ParticleSystemAnimDesc OvercookAnimDesc { get; init; }

    /// <summary>While nothing burns.</summary>
    public ParticleSystemAnimDesc IdleAnimDesc { get; init; } = new() { Play = false };

    public required ParticleSystemGroupController OvercookParticleSystemGroupController { get; init; }
    public required ParticleSystemGroupController PerishedParticleSystemGroupController { get; init; }

    /// <summary>In the second half of the burning.</summary>
    public SoundClip? OvercookSound { get; init; }

    public SoundClip? PerishedSound { get; init; }

    /// <summary>Nothing can happen to the finished dish.</summary>
    public required Node ShieldViewRoot { get; init; }

    /// <summary>Turns once while the machine works at full speed.</summary>
    public required Node CharacterAcceleratorViewRoot { get; init; }

    /// <summary>The machine works by itself.</summary>
    public required Node TractorViewRoot { get; init; }

    public required Node TractorIconRoot { get; init; }

    /// <summary>Comes when the machine begins.</summary>
    public required FigureView TractorAnimation { get; init; }

    [AnimationName(nameof(TractorAnimation))] public required string TractorWorkAnim { get; init; }
    public bool ForceDisableTractorIcon { get; init; }
    public bool ForceDisableTractorAnim { get; init; }

    public override void CheckDescription()
    {
        if (Type == CookingTimerType.Unknown) Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Unsupported CookingTimerType '{0}'", Type);
    }

    public override void OnCookingProgressChanged(float progress)
    {
        ProgressBar.FillAmount = progress;
        if (progress < PulseStart || FoodCooking.CurCookingStage != CookingStage.Overcooking) return;
        if (_pulse is not { IsActive: true })
            _pulse = TimerRoot.PunchScale(new Vector2(PulseStrength), PulseDuration, vibrato: 1, PulseElasticity).Looped().On(MotionClock.Manual);
        if (_isSoundStarted || Type != CookingTimerType.Burnable) return;
        _isSoundStarted = true;
        SoundHelper.PlayInPool(OvercookSound, this, loop: false);
    }

    protected override void InitSpecific(Level level)
    {
        _level = level.CurLevelInfoProvider;
        _sprites = _level.SharedSpriteSetup;
        TractorViewRoot.Active = FoodCooking.UpgradeMachine.IsBoosterTractorAffected;
        SetDriving(false);
        Listen(FoodCooking.OnTimerReset, () => OnCookingStageChanged(FoodCooking.CurCookingStage, isInit: false));
    }

    protected override void OnDestroyed()
    {
        StopSound();
        base.OnDestroyed();
    }

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        bool isCooking = stage == CookingStage.Cooking, isBurning = stage == CookingStage.Overcooking;
        TimerRoot.Active = isCooking || isBurning;
        ShieldViewRoot.Active = stage == CookingStage.Ready && _level.IsBurningPrevented && FoodCooking.CanOvercook;
        ShowAccelerator(isCooking && _level.IsCookingInstant);
        if (isCooking && TractorViewRoot.Active && !ForceDisableTractorAnim) ShowTractor();
        ProgressBar.FillAmount = 0;
        (Background.Sprite, ProgressBar.Sprite) = isBurning
            ? GetOvercookSprites()
            : Get(SharedSpriteType.CookingTimerNormalBg, SharedSpriteType.CookingTimerNormalFg);

        _pulse?.Kill();
        _pulse = null;
        TimerRoot.LocalScale = Vector2.One;
        StopSound();
        OvercookParticleSystemController.SetAnim(isBurning ? OvercookAnimDesc : IdleAnimDesc, FoodCooking.Interval);
        Play(OvercookParticleSystemGroupController, isBurning);
        Play(PerishedParticleSystemGroupController, stage == CookingStage.Perished);
        if (stage == CookingStage.Perished && Type == CookingTimerType.Burnable) SoundHelper.PlaySound(PerishedSound);
    }

    private static void Play(ParticleSystemGroupController particles, bool isPlaying)
    {
        if (isPlaying) particles.Play();
        else particles.Clear();
    }

    private (Sprite? Background, Sprite? Bar) GetOvercookSprites() => Type switch
    {
        CookingTimerType.Burnable => Get(SharedSpriteType.CookingTimerOvercookBurnableBg, SharedSpriteType.CookingTimerOvercookBurnableFg),
        CookingTimerType.Perishable => Get(SharedSpriteType.CookingTimerOvercookPerishableBg, SharedSpriteType.CookingTimerOvercookPerishableFg),
        _ => default,
    };

    private (Sprite?, Sprite?) Get(SharedSpriteType background, SharedSpriteType bar) => (_sprites.GetSharedSprite(background), _sprites.GetSharedSprite(bar));

    private void ShowAccelerator(bool isShown)
    {
        CharacterAcceleratorViewRoot.Active = isShown;
        _turn?.Kill();
        CharacterAcceleratorViewRoot.LocalRotation = 0;
        _turn = isShown ? CharacterAcceleratorViewRoot.TurnBy(-360, FoodCooking.Interval).Eased(Ease.InOutSine).On(MotionClock.Manual) : null;
    }

    /// <summary>The tractor of the sign drives past.</summary>
    private void ShowTractor()
    {
        SetDriving(true);
        TractorAnimation.Player.Play(TractorWorkAnim).Completed += () => SetDriving(false);
    }

    private void SetDriving(bool isDriving)
    {
        TractorAnimation.Node.Active = isDriving;
        TractorIconRoot.Active = !isDriving && !ForceDisableTractorIcon;
    }

    private void StopSound()
    {
        SoundHelper.StopInPool(this);
        _isSoundStarted = false;
    }
}
