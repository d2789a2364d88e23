namespace QN.Configs;

/// <summary>How the last processing of downloaded packs went, pack by pack.</summary>
public sealed record ConfigsLoadingSummary<TPack>(bool Success, IReadOnlyDictionary<TPack, ConfigsLoadingSummary<TPack>.Node> Statuses) where TPack : notnull
{
    public static ConfigsLoadingSummary<TPack>? Latest { get; private set; }

    public static ConfigsLoadingSummary<TPack> Create(bool success, IReadOnlyDictionary<TPack, Node> statuses) =>
        Latest = new ConfigsLoadingSummary<TPack>(success, statuses);

    public sealed record Node(ConfigsPackProcessStatus Status, bool IsEmbedded);
}
