namespace Tillory.Behaviour.Gameplay;

/// <summary>The level that is open: everything that the components of its kitchen work with.</summary>
public sealed class Level
{
    public required Farmer Farmer { get; init; }

    /// <summary>Where the farmer stands when the level begins.</summary>
    public required FarmAStarCell FarmerStartStop { get; init; }

    public required VisitorPlacesController VisitorPlacesController { get; init; }
    public required VisitorsPoolProvider VisitorsPoolProvider { get; init; }
    public required FarmFoodChainsInfo FarmFoodChainsInfo { get; init; }
    public required FarmSpriteSetup CurFarmSpriteSetup { get; init; }
    public required TopDownGraphicsOrderer? FarmerGraphicsOrderer { get; init; }
    public required TopDownGraphicsOrderer? VisitorsGraphicsOrderer { get; init; }

    public required BaseCurLevelInfoProvider CurLevelInfoProvider { get; init; }
    public required FarmPauseManager PauseManager { get; init; }
    public required DishHelper DishHelper { get; init; }
    public required VisitorsManager VisitorsManager { get; init; }
    public required FarmManager FarmManager { get; init; }
    public required VisitorsController VisitorsController { get; init; }
    public required LevelPace Pace { get; init; }
    public required Chance Chance { get; init; }

    public IFarmWindows Windows => FarmManager.Windows;
}
