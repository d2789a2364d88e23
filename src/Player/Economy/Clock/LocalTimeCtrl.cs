namespace Tillory.Core.Controller;

/// <summary>The clock of the player's machine.</summary>
public sealed class LocalTimeCtrl : ITimeCtrl
{
    public bool IsAvailable => true;

    public bool IsUnavailable => false;

    public DateTime ServerTime => InterpolatedTime;

    public DateTime InterpolatedTime => Time.Calendar.GetUtcNow().UtcDateTime;
}
