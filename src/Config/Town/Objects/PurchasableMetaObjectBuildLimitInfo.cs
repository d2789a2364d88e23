namespace Tillory.Core.Config;

/// <summary>How many of one thing the town may have. It grows with the town.</summary>
public sealed class PurchasableMetaObjectBuildLimitInfo : IParseableConfig
{
    [ConfigValue("initial_limit"), AtLeast(1)] public int InitialLimit { get; private set; }

    /// <summary>The lowest town level first, whatever the order in the file.</summary>
    [ConfigValue("increase")] public List<PurchasableMetaObjectBuildLimitIncreaseInfo> IncreaseInfos { get; private set; } = [];

    /// <param name="metaLevel">The town's, counted from 0.</param>
    public int GetLimit(int metaLevel) => IncreaseInfos.FindLast(increase => increase.MetaLevel <= metaLevel)?.Limit ?? InitialLimit;

    /// <summary>The next town level that raises the limit. The last one that did when none will, and null when none ever does.</summary>
    public int? GetNextIncreaseLevel(int metaLevel) =>
        (IncreaseInfos.Find(increase => increase.MetaLevel > metaLevel) ?? IncreaseInfos.LastOrDefault())?.MetaLevel;

    private void OnAfterParsing() => IncreaseInfos.Sort(static (a, b) => a.MetaLevel.CompareTo(b.MetaLevel));
}

public sealed class PurchasableMetaObjectBuildLimitIncreaseInfo : IParseableConfig
{
    [ConfigValue("meta_level"), AtLeast(1)] public int MetaLevel { get; private set; }

    /// <summary>From that level on.</summary>
    [ConfigValue("limit"), AtLeast(1)] public int Limit { get; private set; }
}
