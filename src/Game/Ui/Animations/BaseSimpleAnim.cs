namespace Tillory.Ui;

/// <summary>
/// A small movement that a view starts and stops without knowing which it is. Some play by themselves, others go as far as
/// <see cref="UpdateAnim"/> takes them, so that they can follow the time of a level.
/// </summary>
public abstract class BaseSimpleAnim : GameComponent
{
    /// <summary>Plays from its beginning each time its object appears.</summary>
    public bool PlayOnEnable { get; init; }

    public bool IsActive { get; set; }

    public virtual void PlayAnim() => IsActive = true;

    /// <param name="resetAnim">Everything looks as it did before.</param>
    public virtual void StopAnim(bool resetAnim = false)
    {
        IsActive = false;
        if (resetAnim) ResetAnim();
    }

    public virtual void ResetAnim() { }

    public virtual void UpdateAnim(float deltaTime) { }

    protected override void OnEnabled()
    {
        if (!PlayOnEnable) return;
        ResetAnim();
        PlayAnim();
    }
}
