namespace Tillory.Ui;

/// <summary>An animation that is a single <see cref="Engine.Motion"/>, begun anew from the same place each time.</summary>
public abstract class BaseMotionAnim : BaseSimpleAnim
{
    protected Motion? Motion { get; private set; }

    /// <summary>Stopped without a reset it stays where it is. Others jump to their end.</summary>
    protected virtual bool StaysWhereItStops => false;

    public override void PlayAnim()
    {
        ResetAnim();
        base.PlayAnim();
        Motion = Begin();
    }

    public override void StopAnim(bool resetAnim = false)
    {
        base.StopAnim(resetAnim);
        if (StaysWhereItStops) Motion?.Kill();
        else Motion?.CompleteSilently();
    }

    public override void ResetAnim()
    {
        Motion?.Kill();
        Restore();
    }

    protected abstract Motion Begin();

    /// <summary>Puts back what there was before it began.</summary>
    protected abstract void Restore();
}
