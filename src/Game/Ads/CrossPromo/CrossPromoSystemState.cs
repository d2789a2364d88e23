using System.Globalization;
using Newtonsoft.Json;

namespace Tillory.Ads;

/// <summary>Which of our other games the player has seen and got. Saved as JSON.</summary>
public sealed class CrossPromoSystemState
{
    public string CurrentPromoId { get; set; } = "";

    public string CurrentPromoTimeEndStr
    {
        get => Write(CurrentPromoTimeEnd);
        init => CurrentPromoTimeEnd = Read(value);
    }

    public string NextPromoTimeStartStr
    {
        get => Write(NextPromoTimeStart);
        init => NextPromoTimeStart = Read(value);
    }

    /// <summary>The one before: the next one comes after it in the config.</summary>
    public string LastPromoId { get; set; } = "";

    /// <summary>Games that count as installed. Nobody can ask a desktop for them.</summary>
    public List<string> InstalledApps { get; init; } = [];

    /// <summary>The newest config from the server.</summary>
    public string LastConfigText { get; set; } = "";

    public List<string> RewardedPromoHistory { get; init; } = [];

    /// <summary>The player has these games, and not yet what was promised for them.</summary>
    public List<string> PendingRewardPromoIds { get; init; } = [];

    /// <summary>Never shown, because the player had the game already.</summary>
    public List<string> SkippedPromoHistory { get; init; } = [];

    [JsonIgnore] public DateTime CurrentPromoTimeEnd { get; set; }
    [JsonIgnore] public DateTime NextPromoTimeStart { get; set; }

    private static string Write(DateTime time) => time.ToString(CultureInfo.InvariantCulture);

    private static DateTime Read(string text) => DateTime.TryParse(text, CultureInfo.InvariantCulture, out DateTime time) ? time : DateTime.MinValue;
}
