using System.Numerics;

namespace Tillory.Common.Meta;

/// <content>What the shop, the pointer and the build menu ask for.</content>
public sealed partial class MetaBuildManager
{
    /// <summary>The player's hand is free. False when something else is being built, or there is no free cell.</summary>
    public bool StartPlacingRoad(string roadType) => IsIdle && MetaRoadPlacer.StartPlacingRoads(roadType) && Start(MetaRoadPlacer, Mode.PlacingRoads);

    public bool StartRemovingRoads() => IsIdle && MetaRoadRemover.StartRemovingRoads() && Start(MetaRoadRemover, Mode.RemovingRoads);

    /// <summary>Nothing is paid until the player puts it down for good.</summary>
    /// <param name="isPlacingStoredBuilding">It comes from storage.</param>
    public bool StartPlacingBuilding(string buildingType, bool isPlacingStoredBuilding) =>
        IsIdle && MetaObjectPlacer.StartPlacingBuilding(buildingType, isPlacingStoredBuilding) && Start(MetaObjectPlacer, Mode.PlacingBuilding);

    /// <summary>Takes something that stands in the town into the player's hand.</summary>
    public bool StartModifyingBuilding(BaseRuntimeMetaPlacedObjectState state) =>
        IsIdle && MetaObjectPlacer.Select(state) && Start(MetaObjectPlacer, Mode.ModifyingBuilding);

    /// <param name="world">A point of the world, in any mode but <see cref="Mode.Idle"/>.</param>
    public void TryPlaceSelectedObject(Vector2 world)
    {
        ArgumentOutOfRangeException.ThrowIfEqual((int)CurMode, (int)Mode.Idle);
        TryPlaceSelectedObject(IsoGrid.CartToGrid(world));
    }

    public void TryPlaceSelectedObject(GridCoords cell)
    {
        if (IsIdle || _curPlacer == null) return;
        _curPlacer.TryPlaceSelectedObject(cell);
        OnSelectedObjectStateChanged.Fire();
    }

    /// <summary>What is being built cannot take this cell.</summary>
    public bool CheckCellOverlap(GridCoords cell) => _curPlacer?.CheckCellOverlap(cell) == true;

    /// <summary>The player is sure, or has changed their mind. What is new is paid for now.</summary>
    public void TryFinishPlacingFromMenu(bool saveChanges)
    {
        if (_curPlacer is not { } placer) return;
        if (saveChanges && placer.CanFinishPlacing && IsPlacingBuilding) FinishNewBuilding(MetaObjectPlacer.SelectedObjectType);
        else TryFinishPlacing(saveChanges);
    }

    public bool TryFinishPlacing(bool saveChanges)
    {
        if (_curPlacer?.TryFinishPlacing(saveChanges) != true) return false;
        _curPlacer = null;
        SetMode(Mode.Idle);
        return true;
    }

    public void TryToggleFlip()
    {
        if (!CanFlip)
        {
            Log.TraceError(FarmLogTag.Meta, "Unsupported scenario");
            return;
        }
        MetaObjectPlacer.TryToggleFlip();
        OnSelectedObjectStateChanged.Fire();
    }

    /// <summary>Puts away what stood in the town.</summary>
    public void TryStoreSelectedObject()
    {
        if (!IsModifyingBuilding || MetaObjectPlacer.SelectedObject is not { } view) return;
        // One save holds both, the town without it and the storage with it.
        using (_town.State.BeginUnsaveGroup(saveAnyways: true))
        {
            _town.MetaController.StoreObject(MetaObjectPlacer.SelectedObjectType, 1);
            MetaObjectPlacer.OnSelectedObjectStored();
        }
        RemovePlacedObject(view);
        _curPlacer = null;
        SetMode(Mode.Idle);
    }

    private bool Start(BaseMetaPlacer placer, Mode mode)
    {
        _curPlacer = placer;
        SetMode(mode);
        OnSelectedObjectStateChanged.Fire();
        return true;
    }

    private void FinishNewBuilding(string type)
    {
        MetaController town = _town.MetaController;
        bool isFromStore;
        // One save holds both, the new town and what was paid for it.
        using (_town.State.BeginUnsaveGroup(saveAnyways: true))
        {
            isFromStore = town.TryGetFromStore(type, 1);
            if (!isFromStore && !TryPay(type)) return;
            TryFinishPlacing(saveChanges: true);
            if (!isFromStore) town.UpdateProgressBuildingsCount();
        }
        if (!isFromStore) EventManager.Fire(new TutorialWanted(ManuallyStartedTutorialNames.MetaCompleteProgressReward));
    }

    private bool TryPay(string type)
    {
        if (_town.MetaController.GetObjectPriceInfo(type) is { } price
            && MetaObjectPriceHelper.TryBuy(price, _town.State.BalanceController, _town.State.CollectiblesController, "meta"))
        {
            return true;
        }
        Log.TraceErrorFormat(FarmLogTag.Meta, "Must be able to buy the object '{0}' before starting placing it", type);
        return false;
    }
}
