namespace QN.Api;

/// <summary>The base address of each service in one mode, and the modes one may change to from it.</summary>
public sealed record ApiSetup(IReadOnlyDictionary<string, string> ServicesBase, IReadOnlySet<string> AvailableModes);
