namespace Tillory.ContentBuilder.Schemas;

/// <summary>How texts in configs are written. The schema that all others stand on holds these forms, each under its name.</summary>
internal static class TextForms
{
    /// <summary>For everything that has no other form.</summary>
    public const string Name = "Name";

    public const string Flag = "Flag", Duration = "Duration", Date = "Date";

    public static readonly IReadOnlyDictionary<string, string> Patterns = new Dictionary<string, string>
    {
        [Name] = @"[\i-[:]][\c-[:]]*",
        ["Text"] = ".*",
        [Flag] = "true|false",
        // 1h 30m
        [Duration] = @"[0-9.]+d(\s*[0-9.]+h)?(\s*[0-9.]+m)?(\s*[0-9.]+s)?|[0-9.]+h(\s*[0-9.]+m)?(\s*[0-9.]+s)?|[0-9.]+m(\s*[0-9.]+s)?|[0-9.]+s",
        // 2026-12-24 18-30, or only the day
        [Date] = "[0-9]{4}-[0-9]{2}-[0-9]{2}( [0-9]{2}-[0-9]{2})?",
        // 0.35.0
        ["Version"] = @"[0-9]+\.[0-9]+\.[0-9]+",
        // America,12: the farm, and the level's place there, counted from 0
        ["LevelId"] = "[A-Za-z]+,[0-9]+",
        // 3, -4
        ["Cell"] = "-?[0-9]+, ?-?[0-9]+",
        ["WebPage"] = "https?://.+",
        // us,ca
        ["Countries"] = "[a-z]{2}(,[a-z]{2})*",
        ["DeviceId"] = "[0-9a-f]{32}",
        // Some digits of a player's id
        ["Cohort"] = "[0-9a-fA-F]{1,7}",
        // The game knows no other scenes.
        ["Scene"] = "EntryPoint|Start|MainMenu|MainMenu_NoMeta|Event_Strike|(Farm|Loading|Common)_.+",
        // What is in the inventory stands there by itself.
        ["ShopTab"] = "Road|House|RawProduction|Production|Social|Decor",
    };
}
