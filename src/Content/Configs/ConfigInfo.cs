namespace QN.Configs.Impl;

/// <summary>A loaded config and what it was loaded as.</summary>
public sealed record ConfigInfo(IConfig Config, string Variant, string Filename);
