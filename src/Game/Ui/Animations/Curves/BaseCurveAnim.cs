namespace Tillory.Ui;

/// <summary>Something of the interface that follows drawn curves. A piece for the sequences of windows.</summary>
public abstract class BaseCurveAnim
{
    public float MinTime => Times(static curve => curve.MinTime).DefaultIfEmpty().Min();

    public float MaxTime => Times(static curve => curve.MaxTime).DefaultIfEmpty().Max();

    protected abstract EngineObject Target { get; }

    protected abstract IEnumerable<Curve> Curves { get; }

    /// <summary>Shows the moment of the curves.</summary>
    public abstract void Evaluate(float time);

    /// <summary>Runs through the curves from their first key to their last, as fast as they are drawn.</summary>
    public Motion GetTween()
    {
        float begin = MinTime, length = MaxTime - begin;
        return Motion.Drive(Target, length, share => Evaluate(begin + length * share)).Eased(Ease.Linear);
    }

    private IEnumerable<float> Times(Func<Curve, float> time) => Curves.Where(static curve => !curve.IsEmpty).Select(time);
}
