/*
 * Plays a chest made of two figures, a back and a front, that always get the same skin and
 * animations. PlayShowAnim opens it and brings in light and particles at set times, Hide plays the
 * closing animation, and Deinit takes everything off the screen at once. SetChestType only changes
 * the look and can be called apart from these.
 */
namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>A chest that shakes until it springs open. Gifts rise between its back and its front.</summary>
public sealed class GiftChestAnimation : GameComponent
{
    public required FigureGraphic FrontAnimation { get; init; }
    public required FigureGraphic BackAnimation { get; init; }

    /// <summary>
    /// Picked from the front figure but used on the back as well, so both need skins and animations
    /// of these names.
    /// </summary>
    [SkinName(nameof(FrontAnimation))] public required string CommonSkin { get; init; }
    [SkinName(nameof(FrontAnimation))] public required string UncommonSkin { get; init; }
    [SkinName(nameof(FrontAnimation))] public required string RareSkin { get; init; }
    [AnimationName(nameof(FrontAnimation))] public required string InAnimationName { get; init; }
    [AnimationName(nameof(FrontAnimation))] public required string IdleAnimationName { get; init; }
    [AnimationName(nameof(FrontAnimation))] public required string OutAnimationName { get; init; }

    /// <summary>The light that bursts out of it.</summary>
    public required Image VisualEffect { get; init; }

    /// <summary>
    /// Seconds from the start of the showing, like ParticlesStartDelay. The light is full at 1.8
    /// with the default.
    /// </summary>
    public float EffectStartDelay { get; init; } = 1.5f;
    public required ParticleSystem ButterfliesParticles { get; init; }
    public required ParticleSystem SparklesParticles { get; init; }
    public float ParticlesStartDelay { get; init; } = 2.5f;

    /// <summary>Until it is open.</summary>
    public float InAnimationDuration => FrontAnimation.Player.SecondsOf(InAnimationName);

    /// <summary>
    /// A type without a case of its own gets the common look.
    /// </summary>
    public void SetChestType(ProgressRewardChestType type) => FrontAnimation.Player.Skin = BackAnimation.Player.Skin = type switch
    {
        ProgressRewardChestType.Rare => RareSkin,
        ProgressRewardChestType.Uncommon => UncommonSkin,
        _ => CommonSkin,
    };

    public Motion PlayShowAnim()
    {
        // Done at once and not as a step, so no light is left from an earlier showing.
        VisualEffect.Alpha = 0;
        return Motion.Sequence(this)
            .Then(() =>
            {
                // The figures appear only when the motion runs, together with their first
                // animation.
                SetShown(true);
                Play(InAnimationName);
                Queue(IdleAnimationName);
            })
            .At(EffectStartDelay, VisualEffect.FadeTo(1, .3f))
            .At(ParticlesStartDelay, ButterfliesParticles.Play)
            .At(ParticlesStartDelay, SparklesParticles.Play);
    }

    public void Hide()
    {
        // The figures stay active here, as they still have to play the closing animation; Deinit
        // is what hides them.
        StopEffects();
        Play(OutAnimationName);
    }

    public void Deinit()
    {
        StopEffects();
        // Stopping only ends the flow of new particles, so those already in the air are removed
        // too.
        ButterfliesParticles.Clear();
        SparklesParticles.Clear();
        SetShown(false);
    }

    private void StopEffects()
    {
        VisualEffect.Alpha = 0;
        ButterfliesParticles.Stop();
        SparklesParticles.Stop();
    }

    private void SetShown(bool isShown) => FrontAnimation.Node.Active = BackAnimation.Node.Active = isShown;

    private void Play(string animation)
    {
        FrontAnimation.Player.Play(animation);
        BackAnimation.Player.Play(animation);
    }

    private void Queue(string animation)
    {
        // Waits for the opening to finish, then repeats on both figures until another animation is
        // played.
        FrontAnimation.Player.Queue(animation, loop: true);
        BackAnimation.Player.Queue(animation, loop: true);
    }
}
