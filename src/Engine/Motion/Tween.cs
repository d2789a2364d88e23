namespace Tillory.Engine;

/// <summary>
/// One change. <paramref name="begin"/> runs when its time has come, looks at what is there and returns what to do for each share of the way:
/// 0 is the beginning and 1 the end, and an ease may go a little beyond.
/// </summary>
internal sealed class Tween(EngineObject? owner, float duration, Func<Action<float>> begin) : Motion(owner, Ease.Default)
{
    private Action<float>? _step;
    private bool _isChanged;

    private protected override double Length => duration;

    private protected override void Show(double time, bool tell)
    {
        Step(duration > 0 ? (float)(time / duration) : 1);
        _isChanged = true;
    }

    private protected override void PutBack()
    {
        if (_isChanged) Step(0);
        _isChanged = false;
    }

    // A step that fails would fail in every frame.
    private void Step(float share)
    {
        if (Owner is { IsDestroyed: true }) return;
        try
        {
            _step ??= begin();
            _step(share);
        }
        catch (Exception exception)
        {
            _step = static _ => { };
            Report.Exception(exception, Owner);
        }
    }
}
