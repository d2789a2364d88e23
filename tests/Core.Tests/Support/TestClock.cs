namespace Tillory.Tests;

/// <summary>A machine's clock that goes only where the test sets it.</summary>
public sealed class TestClock(DateTime now) : TimeProvider
{
    /// <summary>UTC.</summary>
    public DateTime Now { get; set; } = now;

    /// <summary>How far local time is ahead of UTC.</summary>
    public TimeSpan Offset { get; set; }

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.CreateCustomTimeZone("test", Offset, null, null);

    public override DateTimeOffset GetUtcNow() => new(Now, TimeSpan.Zero);
}
