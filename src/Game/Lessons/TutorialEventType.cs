namespace Tillory.Tutorial;

/// <summary>What a lesson can wait for. The comments tell what the event is about, which a lesson can ask for too.</summary>
public enum TutorialEventType
{
    Unknown = -1,
    None = 0,

    /// <summary>A tap that the game did not get.</summary>
    Skip = 1,

    /// <summary>The level: "(America,1,Regular)".</summary>
    LevelStarted = 10,

    /// <summary>The food that is being made.</summary>
    CookingPlaceCooking = 100,

    /// <summary>The food that is done.</summary>
    CookingPlaceReady = 101,

    /// <summary>The food.</summary>
    FarmerFoodTaken = 200,

    /// <summary>The food.</summary>
    FarmerBurnedFoodTaken = 201,

    /// <summary>What the farmer holds: left hand, comma, right hand; "_None" for an empty one.</summary>
    FarmerTotalFoodsEquals = 202,

    /// <summary>The dish.</summary>
    VisitorFoodServed = 300,

    /// <summary>The number of the seat, from 0 on.</summary>
    VisitorOrderCompleted = 302,

    /// <summary>How many customers are left.</summary>
    ActiveVisitorsLeft = 303,

    /// <summary>What a customer has paid is counted.</summary>
    CoinsLanded = 304,

    /// <summary>The food.</summary>
    BurnedFoodTrashed = 400,

    /// <summary>The food.</summary>
    FoodTrashed = 410,

    /// <summary>The food.</summary>
    FoodTableTrayFoodPut = 500,

    /// <summary>The booster.</summary>
    BoosterActivated = 700,

    /// <summary>The scene that comes.</summary>
    SceneChangeStarted = 1000,

    BoostersHelpScreenShown = 2001,
    BoostersHelpScreenHidden = 2002,

    /// <summary>The window's class.</summary>
    WindowAppear = 3001,

    /// <summary>The window's class.</summary>
    WindowDisappear = 3002,

    /// <summary>The window's class.</summary>
    WindowShown = 3003,

    /// <summary>The upgrade.</summary>
    UpgradeDeliveryStarted = 4100,

    /// <summary>The upgrade.</summary>
    UpgradeDeliverySoftSkipped = 4110,

    /// <summary>The player has signed for what was delivered.</summary>
    UpgradeDeliverySigned = 4120,

    WindowBoosterButtonClicked = 4200,

    /// <summary>The ruin and the step of its repair: "MainHouse,Roof".</summary>
    MetaRestorationUnlockAnimationStarted = 5000,

    /// <summary>The ruin and the step of its repair: "MainHouse,Roof".</summary>
    MetaRestorationUnlockAnimationFinished = 5001,

    MetaBarnCollectiblesViewShown = 5002,
    MetaBuildManagerCurModeChanged = 5003,
    MetaObjectPlacerSelectedObjectPlacedNoOverlap = 5004,
    MetaProductionUiShown = 5005,
    MetaBuildingSoftSkipped = 5006,
    MetaMarketRewardCollected = 5007,
    FarmUpgradesShop_FarmUpgradeDetailedViewUpdated = 6000,
}
