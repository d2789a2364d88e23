namespace QN.Configs;

/// <summary>Fired when a download of configs has ended, well or not.</summary>
public readonly record struct Configs_Updated;
