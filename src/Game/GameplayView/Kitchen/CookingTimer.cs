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

    /// <summary>Comes off the clock while the dish begins to burn. One playback takes just so long.</summary>
    public required ParticleSystem OvercookParticles { get; init; }

    public required ParticleSystem PerishedParticles { get; init; }

    /// <summary>In the second half of the burning.</summary>
    public SoundClip? OvercookSound { get; init; }

    public SoundClip? PerishedSound { get; init; }

    /// <summary>Nothing can happen to the finished dish.</summary>
    public required Node ShieldViewRoot { get; init; }

    /// <summary>Turns once while the machine works at full speed.</summary>
    public required Node CharacterAcceleratorViewRoot { get; init; }

    /// <summary>The machine works by itself.</summary>
    public required Node TractorViewRoot { get; init; }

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
        ProgressBar.FillAmount = 0;
        (Background.Sprite, ProgressBar.Sprite) = isBurning
            ? GetOvercookSprites()
            : Get(SharedSpriteType.CookingTimerNormalBg, SharedSpriteType.CookingTimerNormalFg);

        _pulse?.Kill();
        _pulse = null;
        TimerRoot.LocalScale = Vector2.One;
        StopSound();
        OvercookParticles.Duration = FoodCooking.Interval;
        Play(OvercookParticles, isBurning);
        Play(PerishedParticles, stage == CookingStage.Perished);
        if (stage == CookingStage.Perished && Type == CookingTimerType.Burnable) SoundHelper.PlaySound(PerishedSound);
    }

    private static void Play(ParticleSystem particles, bool isPlaying)
    {
        particles.Clear();
        if (isPlaying) particles.Play();
    }

    private (Sprite? Background, Sprite? Bar) GetOvercookSprites() => Type == CookingTimerType.Burnable
        ? Get(SharedSpriteType.CookingTimerOvercookBurnableBg, SharedSpriteType.CookingTimerOvercookBurnableFg)
        : Get(SharedSpriteType.CookingTimerOvercookPerishableBg, SharedSpriteType.CookingTimerOvercookPerishableFg);

    private (Sprite?, Sprite?) Get(SharedSpriteType background, SharedSpriteType bar) => (_sprites.GetSharedSprite(background), _sprites.GetSharedSprite(bar));

    private void ShowAccelerator(bool isShown)
    {
        CharacterAcceleratorViewRoot.Active = isShown;
        _turn?.Kill();
        CharacterAcceleratorViewRoot.LocalRotation = 0;
        _turn = isShown ? CharacterAcceleratorViewRoot.TurnBy(-360, FoodCooking.Interval).Eased(Ease.InOutSine).On(MotionClock.Manual) : null;
    }

    private void StopSound()
    {
        SoundHelper.StopInPool(this);
        _isSoundStarted = false;
    }
}
