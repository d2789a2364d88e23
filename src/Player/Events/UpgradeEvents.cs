namespace Tillory.Events;

/// <summary>A machine of the kitchen has become better.</summary>
public readonly record struct FarmUpgraded(string FarmName, string UpgradeName);

/// <summary>An upgrade is on its way.</summary>
public readonly record struct UpgradeDeliveryStarted(string FarmName, string UpgradeName);

/// <summary>An upgrade arrives at once, for coins.</summary>
public readonly record struct UpgradeDeliverySoftSkipped(string UpgradeName);

/// <summary>The player has signed for what was delivered.</summary>
public readonly record struct UpgradeDeliverySigned;
