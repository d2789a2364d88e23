using System.Diagnostics.CodeAnalysis;

namespace Tillory.Tutorial;

/// <summary>Looks whether the town is as a lesson wants it.</summary>
internal sealed class TownPrerequisites(MetaController town, BalanceController balance, CollectiblesController collectibles)
{
    private IEnumerable<BaseRuntimeMetaPlacedEntityState> Placed => town.RuntimeMetaGridState is { } grid ? grid.PlacedStates.Values : [];

    public bool IsMet(TutorialPrerequisite needed) => needed.Type switch
    {
        TutorialPrerequisiteType.MetaCanRestoreRestorationStep => TryReadStep(needed, out MetaRestorationStep step) && CanRestore(step),
        TutorialPrerequisiteType.MetaNextRestorationObjectStepEquals => TryReadStep(needed, out MetaRestorationStep step)
            && town.GetNextRestorationObject() == step,
        TutorialPrerequisiteType.MetaCanBuild => CanBuild(needed),
        TutorialPrerequisiteType.MetaNotBuilt => town.RuntimeMetaGridState != null
            && Placed.All(placed => placed.Type != needed.Param || placed is BaseRuntimeMetaProductionState { IsRestorationComplete: false }),
        TutorialPrerequisiteType.MetaNotStored => town.GetStoredObjectAmount(needed.Param) == 0,
        TutorialPrerequisiteType.MetaHasMarketWithStoredCoins => Placed.Any(static placed =>
            placed is RuntimeMetaPlacedMarketState { IsConnectedToGrid: true, CanAcceptOrders: true, OrderLogic.StoredCoins: > 0 }),
        TutorialPrerequisiteType.MetaHasUnclaimedCompleteProgressReward => town.GetNextMetaProgressRewardType() == MetaProgressRewardType.Complete,
        _ => throw new ArgumentOutOfRangeException(nameof(needed), needed.Type, "This is not about the town."),
    };

    private static bool TryReadStep(TutorialPrerequisite needed, [NotNullWhen(true)] out MetaRestorationStep step)
    {
        step = needed.Pair is { } pair ? new MetaRestorationStep(pair.First, pair.Second) : default;
        if (needed.Pair == null)
            Log.TraceErrorFormat(FarmLogTag.Tutorial, "Invalid prerequisite '{0}' parameter format '{1}'", needed.Type, needed.Param);
        return needed.Pair != null;
    }

    private bool CanRestore(MetaRestorationStep step) => town.GetRestorationObjectStepInfo(step.ObjectName, step.StepName) is { } info
        && town.IsRestorationObjectStepUnlocked(step.ObjectName, info)
        && !town.IsRestorationObjectStepUnlockShown(step.ObjectName, step.StepName) && CanPay(info.PriceInfo);

    private bool CanBuild(TutorialPrerequisite needed)
    {
        if (town.GetObjectInfo(needed.Param) is { } info) return town.IsObjectUnlocked(info) && CanPay(info.PriceInfo);
        Log.TraceErrorFormat(FarmLogTag.Tutorial, "No meta object info for prerequisite '{0}' parameter '{1}'", needed.Type, needed.Param);
        return false;
    }

    private bool CanPay(MetaObjectPriceInfo price) => MetaObjectPriceHelper.CanBuy(price, balance, collectibles);
}
