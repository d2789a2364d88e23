using System.Xml;

namespace Tillory.Core.Controller;

/// <summary>The player's town: what can be built in it, how far it has grown, and the live town itself.</summary>
public sealed partial class MetaController(
    ISavedGame owner, IConfigsLoader configs, DefsController defs, ProgressController progress, BalanceController balance,
    SpriteSetupController spriteSetup, TimeController time)
    : RecordController<MetaControllerState>(owner)
{
    /// <summary>The text that names a thing of the town, by its type.</summary>
    public const string ItemTypeTextIdTemplate = "Meta.Objects.{0}";

    /// <summary>The text that names a repair, by the old building and the step.</summary>
    public const string RestorationObjectStepTitleTextIdTemplate = "Meta.RestorationObjects.{0}.{1}";

    /// <summary>So many turns have the small figures of the town, one a frame.</summary>
    public const int AnimationsOptimizationGroups = 2;

    /// <summary>The <see cref="Plans"/> of the live town.</summary>
    private (MetaTemplatesSetup?, MetaConfig, MetaRestorationConfig) _plans;

    /// <summary>What testers have changed holds until the game ends.</summary>
    static MetaController() => World.Cleared += static () => (MetaGameplaySpeed, ProgressBuildingsHandicap, WishOfAllHouses) = (1, 0, "");

    public override string Name => "meta";

    public EventBus OnMetaConfigsUpdated { get; } = new();

    /// <summary>How fast the town lives. For testers.</summary>
    public static float MetaGameplaySpeed { get; set; } = 1;

    /// <summary>The town draws from its own: what a neighbour wants must not change the guests of the level that is being played.</summary>
    public Chance Chance { get; set; } = Chance.Fresh();

    /// <summary>The live town. Null before the first change of scene, and for players without a town.</summary>
    public RuntimeMetaGridState? RuntimeMetaGridState { get; private set; }

    /// <summary>What a town is put together from today, beside the saved game.</summary>
    private (MetaTemplatesSetup?, MetaConfig, MetaRestorationConfig) Plans => (spriteSetup.MetaTemplatesSetup, _metaConfig, _metaRestorationConfig);

    public static string GetNewId() => Guid.NewGuid().ToString();

    public override void Reset()
    {
        base.Reset();
        _progressBuildingsCount = 0;
        RuntimeMetaGridState?.Reset();
        RuntimeMetaGridState = null;
    }

    public override void Init() => Listen(time.OnTimeTold, MoveBuildings);

    public override void Save(XmlElement elem)
    {
        if (RuntimeMetaGridState != null) Saved.GridState = RuntimeMetaGridState.GetState();
        base.Save(elem);
    }

    public override void TryRefreshConfig()
    {
        _metaConfig = configs.GetLatest<MetaConfig>() ?? new MetaConfig();
        _metaFarmLevelsConfig = configs.GetLatest<MetaFarmLevelsConfig>() ?? new MetaFarmLevelsConfig();
        _metaQuestsConfig = configs.GetLatest<MetaQuestsConfig>() ?? new MetaQuestsConfig();
        _metaRestorationConfig = configs.GetLatest<MetaRestorationConfig>() ?? new MetaRestorationConfig();
        ClearCatalogueCaches();
        UpdateProgressBuildingTypes();
        TryUnlockRegions();
        OnMetaConfigsUpdated.Fire();
    }

    /// <summary>Puts the town together from the saved game: once, and again when there are other templates or configs.</summary>
    public void TryCreateRuntimeState()
    {
        if (!defs.GetFeature(FeatureNames.Meta) || spriteSetup.MetaTemplatesSetup is not { } templates) return;
        if (RuntimeMetaGridState is { } town)
        {
            if (Plans == _plans) return;
            Saved.GridState = town.GetState();
            town.Reset();
            RuntimeMetaGridState = null;
        }
        CreateRuntimeState(templates.ReadFootprints());
        _plans = Plans;
    }

    /// <summary>The town earns while the player cooks, or stands still: a feature says which.</summary>
    public void OnSceneLoad(SceneName sceneName)
    {
        if (sceneName.Type == SceneType.MainMenu) RuntimeMetaGridState?.Unpause();
        if (sceneName.Type != SceneType.Farm) return;
        if (defs.GetFeature(FeatureNames.MetaPauseOnCoreLevels)) RuntimeMetaGridState?.Pause();
        else if (defs.GetFeature(FeatureNames.MathPathfindingWarmup)) RuntimeMetaGridState?.Warmup();
    }

    /// <summary>As <see cref="TryCreateRuntimeState"/>, for anyone who has no templates at hand.</summary>
    /// <param name="footprints">By type, and by name for landmarks. What has none cannot stand in the town.</param>
    public void CreateRuntimeState(IReadOnlyDictionary<string, MetaFootprint> footprints)
    {
        // Whatever the loading puts right is one save, of a town that is whole.
        using UnsaveGroup loading = Owner.BeginUnsaveGroup(saveAnyways: false);
        var grid = new RuntimeMetaGridState(footprints, defs, balance, this, time);
        grid.Load(Saved.GridState);
        // Only now: should loading fail, the saved town stays as it was.
        RuntimeMetaGridState = grid;
        UpdateProgressBuildingsCount();
    }

    private void MoveBuildings(Func<string, TimeSpan> delayOf)
    {
        foreach (BaseMetaPlacedObjectState saved in (RuntimeMetaGridState?.BeforeEdit?.Saved ?? Saved.GridState).PlacedObjectStates)
            if (saved.BuildingFinishTime > DateTime.MinValue) saved.BuildingFinishTime += delayOf(saved.Id);
        foreach (BaseRuntimeMetaPlacedObjectState placed in RuntimeMetaGridState?.PlacedStates.Values.OfType<BaseRuntimeMetaPlacedObjectState>() ?? [])
            placed.MoveBuilding(delayOf(placed.Id));
    }
}
