namespace Tillory.Core.Controller;

/// <content>What the player may build by now, how often, and what of it the shop has shown already.</content>
public sealed partial class MetaController
{
    /// <summary>The shop shows something as new, or does not any more. Tells its type.</summary>
    public EventBus<string> OnMetaObjectUnlockChanged { get; } = new();

    public bool IsShopUnlocked => throw new NotImplementedException();

    public bool IsObjectUnlocked(PurchasableMetaObjectInfo? info) => throw new NotImplementedException();

    public bool IsObjectUnlocked(string type) => throw new NotImplementedException();

    public bool IsObjectUnlockShown(PurchasableMetaObjectInfo info) => throw new NotImplementedException();

    public bool IsObjectUnlockShown(string type) => throw new NotImplementedException();

    public void SetObjectUnlockShown(string type) => throw new NotImplementedException();

    /// <summary>The shop tells once more that this can be built now.</summary>
    public void ResetObjectUnlockShown(string type) { }

    public void SetObjectShopCategoryUnlockShown(MetaObjectShopCategoryType category) => throw new NotImplementedException();

    /// <summary>Less than 1 for no limit.</summary>
    public int GetObjectBuildLimit(string type, LevelId? levelId) => throw new NotImplementedException();

    /// <summary>The town level, counted from 0, at which more of them may be built.</summary>
    public int GetObjectNextBuildLimitIncreaseMetaLevel(string type) => throw new NotImplementedException();
}
