namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>What the network remembers from one start to the next. The names are those of the stored text.</summary>
internal sealed record PersistantState(AnalyticsState? Analytics);

internal sealed class AnalyticsState
{
    /// <summary>For whom the first start was told.</summary>
    public string? FirstStartUserId { get; set; }

    public bool IsFirstStartEventSent { get; set; }

    /// <summary>Number of this start of the game, from 0.</summary>
    public int SessionIndex { get; set; } = -1;
}
