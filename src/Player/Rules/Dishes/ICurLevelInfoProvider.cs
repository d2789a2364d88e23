namespace Tillory.Behaviour.Gameplay;

/// <summary>The level that is played, and what its kitchen can do.</summary>
public interface ICurLevelInfoProvider
{
    /// <summary>-1 while the upgrade is locked.</summary>
    int GetCurUpgradeLevel(string upgradeName);

    /// <summary>-1 while the food is locked.</summary>
    int GetCurFoodLevel(string foodName);

    IReadOnlyList<AliasInfo> GetAliasInfos();

    /// <summary>Whether this names a dish of several foods.</summary>
    bool IsAlias(string name);
}
