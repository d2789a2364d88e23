namespace Tillory.Common.Meta;

/// <summary>Lays out in advance what a figure does, step after step. Whoever comes later lets the time pass that it has missed.</summary>
internal struct FigurePlan(FigurePlayer player)
{
    private const float Moment = 1e-3f;

    private bool _hasBegun;
    private float _untilNext;

    /// <summary>Once, from beginning to end.</summary>
    public FigureEntry Do(string animation) => Add(animation, loop: false, 0);

    /// <summary>Once, as slow or fast as it takes to fill these seconds.</summary>
    public void Do(string animation, float seconds)
    {
        if (seconds < Moment) return;
        FigureEntry entry = Do(animation);
        entry.TimeScale = entry.Duration / seconds;
    }

    /// <summary>Over and over for so many seconds. With no time for it, the next step begins at once, and the answer is null.</summary>
    public FigureEntry? Repeat(string animation, float seconds) => seconds >= Moment ? Add(animation, loop: true, seconds) : null;

    /// <summary>Over and over, until somebody plans anew.</summary>
    public void GoOn(string animation) => Add(animation, loop: true, 0);

    private FigureEntry Add(string animation, bool loop, float seconds)
    {
        FigureEntry entry = _hasBegun ? player.Queue(animation, loop, _untilNext) : player.Play(animation, loop);
        _hasBegun = true;
        _untilNext = seconds;
        return entry;
    }
}
