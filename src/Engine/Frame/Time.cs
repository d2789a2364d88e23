namespace Tillory.Engine;

/// <summary>The clocks of a frame. Each has one value from the frame's beginning to its end.</summary>
public static class Time
{
    private static double _begin = MachineClock.Seconds;

    /// <summary>Seconds since the last frame, times <see cref="Scale"/>.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>0 stops everything that counts scaled seconds.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now { get; private set; }

    public static double UnscaledNow { get; private set; }

    /// <summary>Number of the current frame; the first is 1.</summary>
    public static int Frame { get; private set; }

    /// <summary>Seconds of the machine's own clock since the start, also while the game stood still or the machine slept.</summary>
    public static double Real => RealClock?.Invoke() ?? MachineClock.Seconds - _begin;

    /// <summary>Takes the place of the machine's clock in tests.</summary>
    public static Func<double>? RealClock { get; set; }

    /// <summary>The machine's date and time zone, which players can change as they like. Tests put their own in its place.</summary>
    public static TimeProvider Calendar { get; set; } = TimeProvider.System;

    internal static void Advance(float seconds)
    {
        UnscaledDelta = seconds;
        Delta = seconds * Scale;
        Now += Delta;
        UnscaledNow += seconds;
        Frame++;
    }

    internal static void Reset()
    {
        Delta = UnscaledDelta = 0;
        Now = UnscaledNow = 0;
        Scale = 1;
        Frame = 0;
        RealClock = null;
        Calendar = TimeProvider.System;
        _begin = MachineClock.Seconds;
    }
}
