namespace Tillory.Ui;

/// <summary>Something of the interface that appears and fades again and again, from a while after its object appears.</summary>
public sealed class BlinkAnim : GameComponent
{
    private Motion? _motion;

    public required Graphic Graphic { get; init; }

    /// <summary>Seconds until it is first seen.</summary>
    public float StartDelay { get; init; }

    public float BlinkCycleDuration { get; init; } = 1;

    public override void CheckDescription()
    {
        if (StartDelay < 0 || BlinkCycleDuration <= 0) Log.TraceError(FarmLogTag.Utils, this, "BlinkAnim: wrong description");
    }

    protected override void OnEnabled()
    {
        Graphic.Alpha = 0;
        _motion = Motion.Sequence(this)
            .Then(Graphic.FadeTo(1, BlinkCycleDuration / 2))
            .Then(Graphic.FadeTo(0, BlinkCycleDuration / 2))
            .Looped()
            .Delayed(StartDelay);
    }

    protected override void OnDisabled() => _motion?.Kill();
}
