namespace Tillory.Gallery;

/// <summary>A town on a page of the gallery. The visitor can do with it what a player can, and nothing of it is saved.</summary>
public abstract class GalleryTown : Component
{
    private static readonly string[] Features =
    [
        FeatureNames.Meta, FeatureNames.MetaInteractive, FeatureNames.MetaHouseProductIndicators,
        FeatureNames.MetaPathfindingCaching, FeatureNames.MetaMirrorNewPaths,
    ];

    public required MetaCommonComponents Town { get; init; }
    public required MetaTemplatesSetup Templates { get; init; }

    protected static MetaController Model => GameState.Instance.MetaController;

    protected override void OnStarted()
    {
        GameState state = TrialGame.Open();
        foreach (string feature in Features) state.DefsController.SetFeatureOverride(feature, true);
        Model.Reset();
        Prepare(state);
        Model.CreateRuntimeState(Templates.ReadFootprints());
        Build(Model.RuntimeMetaGridState!);
        Town.Open(state, Model.RuntimeMetaGridState!, Templates, new ClosedWindows());
        foreach (BaseGameComponent<MetaCommonComponents> component in BaseGameComponent<MetaCommonComponents>.Instances.ToArray()) component.Init(Town);
    }

    protected override void OnDestroyed()
    {
        MetaController.MetaGameplaySpeed = 1;
        if (GameState.SafeInstance is not { } state) return;
        Model.Reset();
        foreach (string feature in Features) state.DefsController.TryRemoveFeatureOverride(feature);
    }

    /// <summary>What the player has done before the town is opened.</summary>
    protected virtual void Prepare(GameState state) { }

    /// <summary>Changes the town before anybody sees it.</summary>
    protected virtual void Build(RuntimeMetaGridState grid) { }
}
