namespace Tillory.Core.Controller;

/// <content>What the player may build by now, how often, and what of it the shop has shown already.</content>
public sealed partial class MetaController
{
    /// <summary>Beyond the last town level that the configs describe.</summary>
    public const int NoLimitAnyMore = 999;

    /// <summary>The shop shows something as new, or does not any more. Tells its type.</summary>
    public EventBus<string> OnMetaObjectUnlockChanged { get; } = new();

    public bool IsShopUnlocked => progress.IsLastRegularLevelWon || HasReached(ShopUnlockLevelId);

    public bool IsObjectUnlocked(PurchasableMetaObjectInfo? info) => info != null && HasReached(info.UnlockLevelId);

    public bool IsObjectUnlocked(string type) => IsObjectUnlocked(GetObjectInfo(type));

    public bool IsObjectUnlockShown(PurchasableMetaObjectInfo info)
    {
        if (info.UnlockLevelId == null && !IsKeptGift(info)) return true;
        return Saved.ObjectsUnlockShownDictionary.GetValueOrDefault(info.Type);
    }

    public bool IsObjectUnlockShown(string type) => GetObjectInfo(type) is { } info && IsObjectUnlockShown(info);

    public void SetObjectUnlockShown(string type)
    {
        if (GetObjectInfo(type) is not { } info || IsObjectUnlockShown(info)) return;
        Saved.ObjectsUnlockShownDictionary[type] = true;
        OnMetaObjectUnlockChanged.Fire(type);
        Owner.Save();
    }

    /// <summary>The shop tells once more that this can be built now.</summary>
    public void ResetObjectUnlockShown(string type)
    {
        if (GetObjectInfo(type) is not { } info) return;
        if (IsObjectUnlockShown(info))
        {
            Saved.ObjectsUnlockShownDictionary.Remove(type);
            OnMetaObjectUnlockChanged.Fire(type);
            Owner.Save();
        }
        else if (IsKeptGift(info))
        {
            OnMetaObjectUnlockChanged.Fire(type);
        }
    }

    public void SetObjectShopCategoryUnlockShown(MetaObjectShopCategoryType category)
    {
        using UnsaveGroup looking = Owner.BeginUnsaveGroup(saveAnyways: false);
        foreach (PurchasableMetaObjectInfo info in GetObjectInfosForShopCategory(category) ?? [])
            if (IsObjectUnlocked(info)) SetObjectUnlockShown(info.Type);
    }

    /// <summary>Less than 1 for no limit.</summary>
    public int GetObjectBuildLimit(string type, LevelId? levelId)
    {
        if (GetObjectInfo(type) is not { } info) return -1;
        if (info.BuildLimitInfo == null || levelId is not { IsRegular: true }) return 0;
        return CurFarmLevel > MaxLinearFarmLevel ? NoLimitAnyMore : info.BuildLimitInfo.GetLimit(CurFarmLevel);
    }

    /// <summary>The town level, counted from 0, at which more of them may be built.</summary>
    public int GetObjectNextBuildLimitIncreaseMetaLevel(string type)
    {
        if (GetObjectInfo(type) is not { } info) return -1;
        if (info.BuildLimitInfo != null) return info.BuildLimitInfo.GetNextIncreaseLevel(CurFarmLevel) ?? 0;
        Log.TraceErrorFormat(FarmLogTag.Meta, "No build limit info for object '{0}'", type);
        return 0;
    }

    /// <summary>Decoration that cannot be bought is news each time the player gets some.</summary>
    private bool IsKeptGift(PurchasableMetaObjectInfo info)
    {
        if (info.CategoryType != MetaObjectShopCategoryType.Decor) return false;
        if (info is MetaDecorInfo decor) return !decor.CanBuy && GetStoredObjectAmount(info.Type) > 0;
        Log.TraceError(FarmLogTag.Meta, $"Invalid object info type '{info.GetType().Name}' for decor '{info.Type}'");
        return false;
    }
}
