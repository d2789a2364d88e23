namespace QN.Utils.CdnResourcesDownloadSystem;

/// <summary>The images of one offer or promotion, by their names.</summary>
public sealed record ResourcePack(string ResourcePackId, IReadOnlyDictionary<string, Sprite> Resources);
