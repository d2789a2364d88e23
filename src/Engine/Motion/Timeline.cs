namespace Tillory.Engine;

/// <summary>A sequence: motions and calls, each at its time.</summary>
internal sealed class Timeline(EngineObject? owner) : Motion(owner, Ease.Linear)
{
    private readonly List<Part> _parts = []; // in the order of their times
    private int _reached; // so many parts have had their turn
    private double _time;

    private readonly record struct Part(double At, Motion? Motion, Action? Call);

    /// <summary>Where the next part goes: the end of all so far.</summary>
    public double Tip { get; private set; }

    /// <summary>Where the part put in last begins.</summary>
    public double Latest { get; private set; }

    private protected override double Length => Tip;

    public Timeline Put(double at, Motion motion)
    {
        motion.Join(this);
        double begin = at + motion.Delay, end = begin + motion.Span;
        if (motion is Timeline { IsPlain: true } line) line.GiveParts(this, begin);
        else Insert(new Part(begin, motion, null));
        if (motion.Done is { } done) Insert(new Part(end, null, done));
        return PutPause(at, end - at);
    }

    public Timeline Put(double at, Action call)
    {
        Insert(new Part(at, null, call));
        return PutPause(at, 0);
    }

    public Timeline PutPause(double at, double seconds)
    {
        Latest = at;
        Tip = Math.Max(Tip, at + seconds);
        return this;
    }

    private protected override void Show(double time, bool tell)
    {
        int interventions = Interventions;
        while (_reached < _parts.Count && _parts[_reached].At <= time)
        {
            Part part = _parts[_reached++];
            if (part.Call == null || !tell) continue;
            // Whoever is called finds everything where it stands at that moment.
            Move(part.At, tell);
            if (interventions == Interventions) Call(part.Call);
            if (interventions != Interventions) return;
        }
        Move(time, tell);
    }

    private protected override void PutBack()
    {
        for (int i = _parts.Count - 1; i >= 0; i--) _parts[i].Motion?.Go(-1, false);
        _reached = 0;
        _time = 0;
    }

    private protected override void BeginForth() => _reached = 0;

    // Backwards the last part goes first, so that of two that change the same thing the earlier one has the last word.
    private void Move(double time, bool tell)
    {
        int interventions = Interventions;
        bool forth = time >= _time;
        _time = time;
        for (int i = 0; i < _reached && interventions == Interventions; i++)
        {
            Part part = _parts[forth ? i : _reached - 1 - i];
            part.Motion?.GoAsPart(time - part.At, tell);
        }
    }

    private void Insert(Part part)
    {
        int place = _parts.Count;
        while (place > 0 && _parts[place - 1].At > part.At) place--;
        _parts.Insert(place, part);
        if (place < _reached) _reached++;
    }

    // A plain sequence dissolves in the one it is put into, so that the calls of several come in the order of their times.
    private void GiveParts(Timeline to, double begin)
    {
        foreach (Part part in _parts) to.Insert(part with { At = begin + part.At });
        _parts.Clear();
    }
}
