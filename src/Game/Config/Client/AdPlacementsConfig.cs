namespace Tillory.Core.Config;

/// <summary>The places of the game where an ad may be shown.</summary>
public sealed class AdPlacementsConfig : BaseFarmConfig;
