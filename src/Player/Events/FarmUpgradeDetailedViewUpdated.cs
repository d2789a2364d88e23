namespace Tillory.Events;

/// <summary>The shop of upgrades shows another upgrade, or the same one in a new state.</summary>
public readonly record struct FarmUpgradeDetailedViewUpdated;
