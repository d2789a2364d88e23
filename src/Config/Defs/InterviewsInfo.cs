namespace Tillory.Core.Config;

public sealed class InterviewsInfo : IParseableConfig
{
    [ConfigValue("interview"), Optional] public List<InterviewInfo> Interviews { get; private set; } = [];
}

/// <summary>Asks players for their opinion on a page in the web.</summary>
public sealed class InterviewInfo : IParseableConfig
{
    /// <summary>An interview that the player has passed is remembered by it.</summary>
    [ConfigValue("id")] public string Id { get; private set; } = "";

    /// <summary>The first level, counted over all farms, at which it may be offered. -1 for never.</summary>
    [ConfigValue("level")] public int Level { get; private set; } = -1;

    [ConfigValue("url"), CustomValue("WebPage")] public string Url { get; private set; } = "";

    /// <summary>Country codes with commas between them. Empty for everybody.</summary>
    [ConfigValue("countries"), Optional, CustomValue("Text")] public string AllowedCountries { get; private set; } = "";
}
