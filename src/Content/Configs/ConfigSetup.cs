namespace QN.Configs;

/// <summary>A registered config class: its pack, its simple name and how to make an empty one.</summary>
public sealed record ConfigSetup<TPack>(TPack Pack, string Name, Func<IConfig> Create) where TPack : notnull;
