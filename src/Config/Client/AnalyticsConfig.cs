namespace Tillory.Core.Config;

/// <summary>The countries that analytics are for. Their codes are written in lower case: "us,gb".</summary>
public sealed class AnalyticsConfig : BaseFarmConfig
{
    private const int LastTier = 3;

    [ConfigValue("common")] public AnalyticsCommonInfo CommonInfo { get; private set; } = new();
    [ConfigValue("tier", ParentName = "countries"), CustomRange(1, 2)] public List<CountryTierInfo> CountryTiers { get; private set; } = [];

    /// <summary>1 for the countries with the most players, 2 for the next, 3 for all others.</summary>
    public int GetCountryTier(string countryCode)
    {
        for (int tier = 1; tier < LastTier; tier++)
            if (CountryTiers.Find(info => info.Index == tier)?.Countries.Split(',', StringSplitOptions.RemoveEmptyEntries).Contains(countryCode) == true)
                return tier;
        return LastTier;
    }
}

public sealed class AnalyticsCommonInfo : IParseableConfig
{
    [ConfigValue("available_countries"), CustomValue("Countries")] public string AvailableCountriesRaw { get; private set; } = "";

    /// <summary>Analytics of the game that players get are collected here only.</summary>
    public IReadOnlyList<string> AvailableCountries { get; private set; } = [];

    private void OnAfterParsing() => AvailableCountries = AvailableCountriesRaw.Split(',', StringSplitOptions.RemoveEmptyEntries);
}

public sealed class CountryTierInfo : IParseableConfig
{
    [ConfigValue("index"), AtLeast(1)] public int Index { get; private set; }
    [ConfigValue("countries"), CustomValue("Countries")] public string Countries { get; private set; } = "";
}
