namespace Tillory.Engine;

/// <summary>
/// Something that changes over time, written as a sentence: <c>panel.ScaleTo(1.2f, .05f).Then(panel.ScaleTo(0, .25f)).OnDone(Close)</c>.
/// It plays by itself from the next tween phase on and changes nothing before. Once it is put into a sequence it is part of that,
/// and whatever is asked of the part, the whole does.
/// </summary>
public abstract partial class Motion
{
    private const double Before = -1;

    private Motion? _parent;
    private State _state;
    private double _clock; // below 0 while the delay runs
    private double _shown = Before;
    private int _cycle;
    private int _interventions;
    private Promise<bool>? _over;
    private bool _cameToItsEnd;
    private CancellationToken _cancel;

    private protected Motion(EngineObject? owner, Ease ease)
    {
        Owner = owner;
        _ease = ease;
        Motions.Add(this);
    }

    private enum State
    {
        Playing,
        Paused,
        Finished,
        Over,
    }

    /// <summary>False once it was killed, has finished without being kept, or lost its owner.</summary>
    public bool IsActive => Whole._state != State.Over && Whole.Owner is not { IsDestroyed: true };

    public bool IsPlaying => IsActive && Whole._state == State.Playing;

    internal bool IsWhole => _parent == null;

    /// <summary>Nothing about it but its parts matters to the sequence it is put into.</summary>
    internal bool IsPlain => _ease == Ease.Linear && _cycles == 1 && _speed == 1;

    /// <summary>What it waits and what it takes in the time of the sequence it belongs to.</summary>
    internal double Delay => _delay / _speed;
    internal double Span => End / _speed;
    internal Action? Done => _done;

    private protected Motion Whole => _parent?.Whole ?? this;

    /// <summary>Counts what was asked from outside: a step during which it changes has lost its say.</summary>
    private protected int Interventions => Whole._interventions;

    /// <summary>Seconds of one cycle.</summary>
    private protected abstract double Length { get; }

    private double End => _cycles == 0 ? double.PositiveInfinity : Length * _cycles;

    private bool IsForth => !_backAndForth || _cycle % 2 == 0;

    public void Pause()
    {
        if (!IsPlaying) return;
        Whole._interventions++;
        Whole._state = State.Paused;
    }

    public void Resume()
    {
        if (Whole._state == State.Paused) Whole._state = State.Playing;
    }

    /// <summary>Plays from the beginning, delay included, between the same values as the first time.</summary>
    public void Restart() => Whole.BeginAnew();

    /// <summary>Jumps to the end. All that is left to call is called, in order, before this returns. An endless motion ends with its present cycle.</summary>
    public void Complete() => Whole.JumpToEnd(true);

    /// <summary>Jumps to the end values and calls nobody.</summary>
    public void CompleteSilently() => Whole.JumpToEnd(false);

    /// <summary>Stops for good and leaves everything as it stands.</summary>
    public void Kill() => Whole.Stop();

    /// <summary>
    /// For waiting: <c>await panel.FadeTo(0, 1).WhenOver()</c>. Resolves with true when the motion came to its end, with false when it
    /// was cut short. Cancelling the wait kills the motion.
    /// </summary>
    public Promise<bool> WhenOver(CancellationToken cancel = default)
    {
        Motion whole = Whole;
        if (whole._state is State.Finished or State.Over) return Promise.Resolved(whole._cameToItsEnd);
        if (cancel.CanBeCanceled) whole._cancel = cancel;
        return whole._over ??= new Promise<bool>();
    }

    internal void Advance(double seconds)
    {
        if (!IsWhole || _state != State.Playing) return;
        _clock += seconds * _speed;
        if (_clock < 0) return;
        int interventions = _interventions;
        Go(_clock, true);
        if (interventions == _interventions && _clock >= End) Finish(true);
    }

    /// <summary>Ends a motion whose owner is gone or whose wait was cancelled.</summary>
    internal void StopIfAbandoned()
    {
        if (!IsWhole || _state == State.Over) return;
        if (Owner is { IsDestroyed: true })
        {
            Stop();
        }
        else if (_over is { } over && _cancel.IsCancellationRequested)
        {
            var cancelled = new OperationCanceledException(_cancel);
            _over = null;
            Stop();
            over.Reject(cancelled);
        }
    }

    /// <summary>Becomes part of a sequence.</summary>
    internal void Join(Timeline line)
    {
        if (Free._cycles == 0 || _speed <= 0) throw new InvalidOperationException("A motion without end cannot be part of a sequence.");
        if (_shown != Before || _state == State.Over) throw new InvalidOperationException("A motion that has begun cannot become part of a sequence.");
        _parent = line;
    }

    internal void GoAsPart(double time, bool tell) => Go(time * _speed, tell);

    /// <summary>Shows a moment, counted from the beginning without the delay; one below 0 is before it.</summary>
    internal void Go(double time, bool tell)
    {
        if (time < 0)
        {
            _shown = Before;
            _cycle = 0;
            PutBack();
            return;
        }
        time = Math.Min(time, End);
        if (time == _shown) return;
        int interventions = Interventions;
        int lastCycle = _cycles == 0 ? int.MaxValue : _cycles - 1;
        int cycle = Length == 0 ? 0 : (int)Math.Min(time / Length, lastCycle);
        while (_cycle < cycle)
        {
            ShowInCycle(Length, tell);
            if (interventions != Interventions) return;
            _cycle++;
            if (!_backAndForth) PutBack();
            else if (IsForth) BeginForth();
        }
        _cycle = cycle;
        ShowInCycle(time - cycle * Length, tell);
        if (interventions == Interventions) _shown = time;
    }

    /// <summary>Shows a moment of the cycle. Eases may ask for one before its beginning or after its end.</summary>
    private protected abstract void Show(double time, bool tell);

    /// <summary>Puts back what was there before the first cycle.</summary>
    private protected abstract void PutBack();

    /// <summary>After a way back, the next way forth begins.</summary>
    private protected virtual void BeginForth() { }

    private protected void Call(Action? action)
    {
        try
        {
            action?.Invoke();
        }
        catch (Exception exception)
        {
            Report.Exception(exception, Whole.Owner);
        }
    }

    private void ShowInCycle(double time, bool tell)
    {
        if (!IsForth) time = Length - time;
        if (_ease != Ease.Linear && Length > 0) time = _ease.At((float)(time / Length)) * Length;
        Show(time, tell && IsForth);
    }

    private void BeginAnew()
    {
        if (_state == State.Over) return;
        _interventions++;
        Go(Before, false);
        _clock = -_delay;
        _state = State.Playing;
    }

    private void JumpToEnd(bool tell)
    {
        if (_state is State.Finished or State.Over) return;
        int interventions = ++_interventions, cycles = _cycles;
        if (cycles == 0) _cycles = _cycle + 1;
        Go(End, tell);
        _cycles = cycles;
        if (interventions == _interventions) Finish(tell);
    }

    private void Finish(bool tell)
    {
        _state = State.Finished;
        if (tell) Call(_done);
        if (_state is State.Playing or State.Paused) return; // what it called began it anew
        if (!_kept) _state = State.Over;
        Settle(tell);
    }

    private void Stop()
    {
        if (_state == State.Over) return;
        _interventions++;
        bool finished = _state == State.Finished;
        _state = State.Over;
        if (!finished) Settle(false);
    }

    private void Settle(bool cameToItsEnd)
    {
        _cameToItsEnd = cameToItsEnd;
        Promise<bool>? over = _over;
        _over = null;
        _cancel = default;
        over?.Resolve(cameToItsEnd);
    }
}
