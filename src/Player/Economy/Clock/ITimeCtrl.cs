namespace Tillory.Core.Controller;

/// <summary>Somebody who knows what time it is, in UTC.</summary>
public interface ITimeCtrl
{
    bool IsAvailable { get; }

    /// <summary>It was asked and does not know. Before the first answer it is neither available nor unavailable.</summary>
    bool IsUnavailable { get; }

    /// <summary>As it was told, not carried on since.</summary>
    DateTime ServerTime { get; }

    /// <summary>The time right now.</summary>
    DateTime InterpolatedTime { get; }
}
