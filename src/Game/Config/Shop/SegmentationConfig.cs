namespace Tillory.Core.Config;

/// <summary>The segments of players that offers are made for.</summary>
public sealed class SegmentationConfig : BaseFarmConfig;
