using System.Globalization;
using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>Tells the running lesson what happens in the game.</summary>
public sealed class TutorialEventsWatcher : GameComponent
{
    private const string EmptyHand = "_None";

    public required TutorialManager TutorialManager { get; init; }

    protected override void OnStarted()
    {
        if (HoleScreen.Instance is { } dark) Listen(dark.OnTap, OnTap);
        Watch<LevelStarted>(started => Tell(TutorialEventType.LevelStarted, started.CurLevelId.ToString()));
        Watch<FoodCookingCookingStageChanged>(OnCookingStageChanged);
        Watch<FarmerFoodTaken>(OnFoodTaken);
        Watch<FoodApplied>(served => Tell(TutorialEventType.VisitorFoodServed, served.FoodName));
        Watch<CoinsLanded>(_ => Tell(TutorialEventType.CoinsLanded));
        Watch<VisitorLeaving>(OnVisitorLeaving);
        Watch<FoodTrashed>(trashed => Tell(trashed.FoodStage == FoodStage.Overcooked ? TutorialEventType.BurnedFoodTrashed : TutorialEventType.FoodTrashed,
            trashed.FoodName));
        Watch<FoodTableTrayFoodPut>(put => Tell(TutorialEventType.FoodTableTrayFoodPut, put.BaseFoodName));
        Watch<BoosterActiveChanged>(change =>
        {
            if (change.IsActive) Tell(TutorialEventType.BoosterActivated, change.BoosterType.ToString());
        });
        Watch<SceneLoadingStarted>(started => Tell(TutorialEventType.SceneChangeStarted, started.SceneName.ToString()));
        Watch<BoostersHelpScreenShown>(_ => Tell(TutorialEventType.BoostersHelpScreenShown));
        Watch<BoostersHelpScreenHidden>(_ => Tell(TutorialEventType.BoostersHelpScreenHidden));
        Watch<WindowStateChanged>(OnWindowStateChanged);
        Watch<UpgradeDeliveryStarted>(started => Tell(TutorialEventType.UpgradeDeliveryStarted, started.UpgradeName));
        Watch<UpgradeDeliverySoftSkipped>(skipped => Tell(TutorialEventType.UpgradeDeliverySoftSkipped, skipped.UpgradeName));
        Watch<UpgradeDeliverySigned>(_ => Tell(TutorialEventType.UpgradeDeliverySigned));
        Watch<WindowBoosterButtonClicked>(_ => Tell(TutorialEventType.WindowBoosterButtonClicked));
        Watch<MetaRestorationUnlockAnimationStarted>(started =>
            Tell(TutorialEventType.MetaRestorationUnlockAnimationStarted, $"{started.RestorationObjectName},{started.RestorationObjectStepName}"));
        Watch<MetaRestorationUnlockAnimationFinished>(finished =>
            Tell(TutorialEventType.MetaRestorationUnlockAnimationFinished, $"{finished.RestorationObjectName},{finished.RestorationObjectStepName}"));
        Watch<MetaBarnCollectiblesShown>(_ => Tell(TutorialEventType.MetaBarnCollectiblesViewShown));
        Watch<MetaBuildManagerCurModeChanged>(_ => Tell(TutorialEventType.MetaBuildManagerCurModeChanged));
        Watch<MetaObjectPlacerSelectedObjectPlaced>(placed =>
        {
            if (!placed.HasOverlap) Tell(TutorialEventType.MetaObjectPlacerSelectedObjectPlacedNoOverlap);
        });
        Watch<MetaProductionUiShown>(_ => Tell(TutorialEventType.MetaProductionUiShown));
        Watch<MetaBuildingSoftSkipped>(_ => Tell(TutorialEventType.MetaBuildingSoftSkipped));
        Watch<MetaMarketRewardCollected>(_ => Tell(TutorialEventType.MetaMarketRewardCollected));
        Watch<FarmUpgradeDetailedViewUpdated>(_ => Tell(TutorialEventType.FarmUpgradesShop_FarmUpgradeDetailedViewUpdated));
    }

    private void Watch<T>(Action<T> handler) => Listen<T>(value =>
    {
        if (RunningLesson.IsActive) handler(value);
    });

    private void Tell(TutorialEventType type, string param = "") => TutorialManager.OnTutorialEvent(type, param);

    private void OnTap(Vector2 _) => Tell(TutorialEventType.Skip);

    private void OnCookingStageChanged(FoodCookingCookingStageChanged change)
    {
        FoodCooking cooking = change.FoodCooking;
        if (change.CookingStage == CookingStage.Cooking) Tell(TutorialEventType.CookingPlaceCooking, cooking.CurFoodName);
        else if (change.CookingStage == CookingStage.Ready || change.CookingStage == CookingStage.Overcooking && cooking.CanOvercook)
            Tell(TutorialEventType.CookingPlaceReady, cooking.CurFoodName);
    }

    private void OnFoodTaken(FarmerFoodTaken taken)
    {
        Tell(TutorialEventType.FarmerFoodTaken, taken.FoodName);
        Tell(TutorialEventType.FarmerTotalFoodsEquals, DescribeHands());
        if (taken.FoodStage == FoodStage.Overcooked) Tell(TutorialEventType.FarmerBurnedFoodTaken, taken.FoodName);
    }

    private string DescribeHands()
    {
        if (TutorialManager.Farm?.Farmer is { } farmer)
            return $"{farmer.LeftHand.Dish?.BaseFoodName ?? EmptyHand},{farmer.RightHand.Dish?.BaseFoodName ?? EmptyHand}";
        Log.TraceError(FarmLogTag.Tutorial, "TutorialManager.Farmer is null");
        return "";
    }

    private void OnVisitorLeaving(VisitorLeaving leaving)
    {
        if (!leaving.Satisfied) return;
        if (TutorialManager.Farm?.VisitorPlacesController is not { } places)
        {
            Log.TraceError(FarmLogTag.Behaviour, "TutorialManager.VisitorPlacesController is null");
            return;
        }
        Tell(TutorialEventType.ActiveVisitorsLeft, places.ActiveVisitors.Count.ToString(CultureInfo.InvariantCulture));
        int seat = places.VisitorPlaces.FindIndex(place => place.Visitor == leaving.Visitor);
        if (seat >= 0) Tell(TutorialEventType.VisitorOrderCompleted, seat.ToString(CultureInfo.InvariantCulture));
    }

    private void OnWindowStateChanged(WindowStateChanged change)
    {
        if (change.Window.Window is not { } window) return;
        TutorialEventType type = change.State switch
        {
            WindowState.Appear => TutorialEventType.WindowAppear,
            WindowState.Disappear => TutorialEventType.WindowDisappear,
            WindowState.Shown => TutorialEventType.WindowShown,
            _ => TutorialEventType.None,
        };
        if (type != TutorialEventType.None) Tell(type, window.GetType().Name);
    }
}
