namespace Tillory.Core.Config;

/// <summary>Where each sound lies.</summary>
public sealed class SoundConfig : BaseFarmConfig;
