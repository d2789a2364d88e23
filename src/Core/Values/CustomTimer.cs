namespace QN.Utils;

/// <summary>Fires each time an interval has passed. What goes beyond the interval counts for the next one.</summary>
public sealed class CustomTimer(float interval)
{
    public CustomTimer(TimeSpan interval) : this(FromTimeSpan(interval)) { }

    /// <summary>Seconds since it last fired.</summary>
    public float Timer { get; set; }

    /// <summary>Seconds.</summary>
    public float Interval { get; set; } = interval;

    public static float FromTimeSpan(TimeSpan span) => (float)span.TotalSeconds;

    public void Reset() => Timer = 0;

    public void Reset(float newInterval) => Reset(0, newInterval);

    public void Reset(float newTimer, float newInterval)
    {
        Timer = newTimer;
        Interval = newInterval;
    }

    public void Reset(float newTimer, TimeSpan newInterval) => Reset(newTimer, FromTimeSpan(newInterval));

    /// <summary>Fires at most once a call, and only when more than the interval has passed.</summary>
    public bool Tick(float delta)
    {
        Timer += delta;
        if (!(Timer > Interval)) return false;
        Timer -= Interval;
        return true;
    }

    /// <summary>Counts the time of this frame; stands still with the game's clock.</summary>
    public bool DeltaTick() => Tick(Time.Delta);

    public bool UnscaledDeltaTick() => Tick(Time.UnscaledDelta);
}
