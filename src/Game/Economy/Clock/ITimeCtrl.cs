namespace Tillory.Core.Controller;

/// <summary>Somebody who knows what time it is.</summary>
public interface ITimeCtrl
{
    bool IsAvailable { get; }

    /// <summary>It was asked and does not know. Before the first answer it is neither available nor unavailable.</summary>
    bool IsUnavailable { get; }

    /// <summary>As it was told, not carried on since.</summary>
    DateTime ServerTime { get; }

    /// <summary>The time right now, UTC.</summary>
    DateTime InterpolatedTime { get; }

    void Update();

    void Reset();
}
