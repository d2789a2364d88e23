using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets the panic button ring when customers lose their patience, and jump when it is pressed.</summary>
public sealed class PanicButtonInGameBoosterButtonAnimation : GameComponent, IUpdate
{
    private const float NoticeMeAnimInterval = 10, NodTime = .09f, NodAngle = 14, PressTime = .1f, WorkTime = .5f, WorkScale = 1.35f;
    private const int Nods = 8;

    private Level? _level;
    private Motion? _motion;
    private Vector2 _scale;
    private bool _isWorking, _isRecommended;

    public required Node Icon { get; init; }
    public required ParticleSystem Sparks { get; init; }
    public SoundClip? WorkSound { get; init; }

    public void Init(Level level)
    {
        _level = level;
        _scale = Icon.LocalScale;
    }

    public void PlayWorkAnimation()
    {
        SoundHelper.PlaySound(WorkSound);
        if (_isWorking) return;
        _isWorking = true;
        Rest();
        Sparks.Play();
        _motion = Icon.ScaleTo(_scale * WorkScale, PressTime).OwnedBy(this).Then(Icon.ScaleTo(_scale, WorkTime).Eased(Ease.OutElastic)).OnDone(() =>
        {
            _isWorking = false;
            if (_isRecommended) Ring();
        });
    }

    void IUpdate.Update()
    {
        if (_isWorking || _level is not { FarmManager.IsLevelActive: true } level) return;
        bool isRecommended = PanicButtonBoosterRecommendationHelper.IsPanicButtonRecommended(level.VisitorsManager.VisitorWaitTimes);
        if (isRecommended == _isRecommended) return;
        _isRecommended = isRecommended;
        Rest();
        if (isRecommended) Ring();
    }

    private void Rest()
    {
        _motion?.Kill();
        Icon.LocalScale = _scale;
        Icon.LocalRotation = 0;
    }

    private void Ring()
    {
        _motion = Motion.Sequence(this);
        for (int i = 1; i < Nods; i++) _motion.Then(Icon.TurnTo(i % 2 == 0 ? NodAngle : -NodAngle, NodTime));
        _motion.Then(Icon.TurnTo(0, NodTime)).Wait(NoticeMeAnimInterval).Looped();
    }
}
