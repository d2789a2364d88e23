namespace Tillory.Tutorial;

/// <summary>What a light of a lesson shows.</summary>
public enum TutorialHoleTargetType
{
    Unknown = -1,

    /// <summary>A place of the world.</summary>
    Point = 0,

    /// <summary>A machine that makes a food from another one; by what it makes.</summary>
    CookingPlace = 1,

    /// <summary>A dish in an order bubble: any, one by its name, or one of a seat ("0,milk").</summary>
    VisitorOrder = 2,

    /// <summary>An object that is marked for just this.</summary>
    Custom = 3,

    BurnedFood = 4,
    TrashPlace = 5,

    /// <summary>The order bubble of the first customer who has one.</summary>
    VisitorBubble = 6,

    /// <summary>What the farmer holds: "Left", "Right", or the name of a food.</summary>
    FarmerTrayFood = 7,

    /// <summary>A machine that makes a food of nothing but a tap; by the food's name.</summary>
    ProducingCookingPlace = 8,

    /// <summary>All machines that the shield keeps going.</summary>
    TractorAffectedProduction = 9,

    /// <summary>A booster in a window, by its name, or the one that would help most.</summary>
    WindowBoosterButton = 100,

    PlayWindowLevelTargetIcon = 200,
    PlayWindowLevelLimitIcon = 201,
    MetaShopWindowItem = 500,
}
