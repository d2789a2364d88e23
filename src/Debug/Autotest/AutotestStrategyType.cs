namespace Tillory.Autotest;

/// <summary>Which levels the test player plays, and with which hands.</summary>
public enum AutotestStrategyType
{
    /// <summary>All levels in their order. Guests get their dishes out of nothing.</summary>
    Simple = 0,

    /// <summary>The same levels, cooked for and served with taps, in the time that they give.</summary>
    Cook = 1,
}
