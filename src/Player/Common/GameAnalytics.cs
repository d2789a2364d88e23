namespace Tillory.Analytics;

/// <summary>The analytics services of this build.</summary>
public sealed class GameAnalytics : SingleInstance<GameAnalytics>
{
    public AnalyticsFacade Amplitude { get; } = new();
}
