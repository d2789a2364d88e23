using System.Globalization;
using Newtonsoft.Json;

namespace Tillory.Ads;

/// <summary>The games to show, in their order. Comes as JSON.</summary>
public sealed class PromoConfig
{
    /// <summary>Must be there. A server's words for "not found" are JSON too.</summary>
    [JsonRequired] public List<PromoInfo> Promos { get; init; } = [];
}

public sealed class PromoInfo
{
    /// <summary>The calendar ends some time.</summary>
    private static readonly TimeSpan Longest = TimeSpan.FromDays(365);

    /// <summary>Also names the pack of pictures.</summary>
    public string PromoId { get; init; } = "";

    /// <summary>The game that is shown.</summary>
    public string PromoProject { get; init; } = "";

    /// <summary>The page where one gets the game.</summary>
    public string AppsFlyerUrl { get; init; } = "";

    /// <summary>What the player gets for it, as JSON. Empty for nothing.</summary>
    public string Reward { get; init; } = "";

    /// <summary>Counted from 0 through all farms.</summary>
    public int MinLevel { get; init; }

    /// <summary>"3.00:00:00" is three days.</summary>
    public string Duration { get; init; } = "";

    /// <summary>The pause after it, written in the same way.</summary>
    public string TimeoutToNextPromo { get; init; } = "";

    /// <summary>The kinds of machine that the game runs on.</summary>
    public List<string> Platforms { get; init; } = [];

    public TimeSpan GetDuration() => Parse(Duration);

    public TimeSpan GetTimeoutToNextPromo() => Parse(TimeoutToNextPromo);

    private static TimeSpan Parse(string text) =>
        TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out TimeSpan span) ? new TimeSpan(Math.Clamp(span.Ticks, 0, Longest.Ticks)) : TimeSpan.Zero;
}
