namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets the panic button ring when customers lose their patience, and go down when it is pressed.</summary>
public sealed class PanicButtonInGameBoosterButtonAnimation : GameComponent, IUpdate
{
    /// <summary>So many seconds it rests before it rings again.</summary>
    private const float PanicButtonNoticeMeAnimInterval = 10;

    private Level? _level;
    private bool _needRecommend;

    public required FigureGraphic PanicButtonAnimation { get; init; }
    [AnimationName(nameof(PanicButtonAnimation))] public required string PanicButtonIdleAnimName { get; init; }
    [AnimationName(nameof(PanicButtonAnimation))] public required string PanicButtonWorkAnimName { get; init; }
    [AnimationName(nameof(PanicButtonAnimation))] public required string PanicButtonNoticeMeAnimName { get; init; }
    public required ParticleSystem Sparks { get; init; }
    public SoundClip? WorkSound { get; init; }

    /// <summary>The button has just been pressed, and helped.</summary>
    public bool IsWorking { get; private set; }

    private FigurePlayer Player => PanicButtonAnimation.Player;

    public void Init(Level level)
    {
        _level = level;
        SetupIdleAnimation();
    }

    public void PlayWorkAnimation()
    {
        SoundHelper.PlaySound(WorkSound);
        if (IsWorking) return;
        IsWorking = true;
        Sparks.Play();
        Player.Play(PanicButtonWorkAnimName).Completed += () =>
        {
            IsWorking = false;
            SetupIdleAnimation();
        };
    }

    void IUpdate.Update()
    {
        if (IsWorking || _level is not { FarmManager.IsLevelActive: true } level) return;
        bool needRecommend = PanicButtonBoosterRecommendationHelper.IsPanicButtonRecommended(level.VisitorsManager.VisitorWaitTimes);
        if (needRecommend == _needRecommend) return;
        _needRecommend = needRecommend;
        SetupIdleAnimation();
    }

    private void SetupIdleAnimation()
    {
        if (_needRecommend) Player.Play(PanicButtonNoticeMeAnimName).Completed += RingAgain;
        else Player.Play(PanicButtonIdleAnimName, loop: true);
    }

    private void RingAgain()
    {
        Player.Play(PanicButtonIdleAnimName, loop: true);
        Player.Queue(PanicButtonNoticeMeAnimName, delay: PanicButtonNoticeMeAnimInterval).Completed += RingAgain;
    }
}
