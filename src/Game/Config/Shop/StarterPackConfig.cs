namespace Tillory.Core.Config;

/// <summary>Offers for players who have just begun.</summary>
public sealed class StarterPackConfig : BaseFarmConfig;
