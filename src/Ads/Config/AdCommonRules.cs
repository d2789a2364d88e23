namespace Quarnel.AdSystem;

public abstract class AdCommonRules
{
    /// <summary>Which ad of a day is the first of our own; those before it come from outside.</summary>
    public int FirstShowCount { get; init; } = 3;

    public AdRulesShowSettings Normal { get; init; } = new();

    /// <summary>For players who have paid.</summary>
    public AdRulesShowSettings Paying { get; init; } = new();
}

public sealed class InterstitialRules : AdCommonRules
{
    /// <summary>Seconds until it can be closed.</summary>
    public float CloseButtonShowDelay { get; init; } = 5;
}

public sealed class RewardRules : AdCommonRules
{
    /// <summary>Seconds until a picture can be closed that stands in for a film.</summary>
    public float FallbackShowDelay { get; init; } = 30;
}

public sealed class AdRulesShowSettings
{
    /// <summary>Which ad after one of our own is the next of our own.</summary>
    public int NextShowCount { get; init; } = 5;

    /// <summary>Of our own ads. There is no limit when it is below 0.</summary>
    public int DailyLimit { get; init; } = 5;

    /// <inheritdoc cref="DailyLimit"/>
    public int WeeklyLimit { get; init; } = 20;
}
