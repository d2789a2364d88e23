namespace QN.Utils;

/// <summary>Repeats an operation, waiting longer each time, until its result is accepted or the tries are used up.</summary>
public sealed class RetryRunner<T>(EngineContext context)
{
    private const int Idle = -1;

    private Action<IRunner<T>> _runner = static _ => { };
    private Predicate<T> _check = static _ => true;
    private Action<T>? _onResult;
    private bool _alwaysTriggerLastIteration = true;
    private int _retryCount = 4;
    private int _iteration = Idle;
    private Routine? _delay;
    private Try? _try;

    public bool IsFinished { get; private set; } = true;

    /// <summary>Drops whatever was running before; what it still reports counts no more.</summary>
    /// <param name="runner">Starts the operation, which reports to the given runner when it is done.</param>
    /// <param name="check">Whether a result is good enough.</param>
    /// <param name="alwaysTriggerLastIteration">Hand over the last result even if it was not good enough.</param>
    public void Handle(Action<IRunner<T>> runner, Predicate<T> check, Action<T>? onResult, bool alwaysTriggerLastIteration = true, int retryCount = 4)
    {
        Reset();
        _runner = runner;
        _check = check;
        _onResult = onResult;
        _alwaysTriggerLastIteration = alwaysTriggerLastIteration;
        _retryCount = retryCount;
        Run();
    }

    public void Reset()
    {
        _iteration = Idle;
        IsFinished = true;
        _delay?.Stop();
        _delay = null;
        _try = null;
    }

    private void Run()
    {
        IsFinished = false;
        _runner(_try = new Try(this));
    }

    private void Finish(Try reporter, T result, bool isLast)
    {
        if (reporter != _try || (_delay != null && !isLast)) return;
        if (!_check(result))
        {
            _iteration++;
            if (!isLast && _iteration < _retryCount)
            {
                _delay = context.StartRoutine(RunLater(Math.Exp(_iteration)));
                return;
            }
            if (!_alwaysTriggerLastIteration) return;
        }
        Reset();
        _onResult?.Invoke(result);
    }

    private IEnumerator<Wait> RunLater(double seconds)
    {
        yield return Wait.For(seconds);
        _delay = null;
        Run();
    }

    /// <summary>Stands for one try, so that an abandoned one cannot speak for the next. Until that begins it may still end the waiting.</summary>
    private sealed class Try(RetryRunner<T> owner) : IRunner<T>
    {
        public void OnIterationFinished(T result) => owner.Finish(this, result, isLast: false);

        public void ForceFinish(T result) => owner.Finish(this, result, isLast: true);
    }
}
