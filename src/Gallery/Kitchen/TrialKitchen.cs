namespace Tillory.Gallery;

/// <summary>A real kitchen to try machines in. No customers come, nothing can be lost, and nothing of it is saved.</summary>
public sealed class TrialKitchen : FarmStarter
{
    /// <summary>How good everything in the kitchen is, from 0.</summary>
    public static int UpgradeLevel { get; set; }

    /// <summary>With this booster machines work fast and by themselves, and nothing burns.</summary>
    public static bool HasShield { get; set; }

    /// <summary>Whose machines and foods these are.</summary>
    [FarmName] public required string FarmName { get; init; }

    /// <summary>Pictures that all kitchens share.</summary>
    public required SharedSpriteSetup SharedSprites { get; init; }

    protected override IFarmWindows LevelWindows { get; } = new NoWindows();

    protected override void OnCreated() => TrialGame.Open();

    protected override void OnStarted() => Begin().Forget(this);

    protected override BaseCurLevelInfoProvider StartLevel(GameState state)
    {
        var level = new LevelId(FarmName, 0);
        state.LevelController.StartLevel(level, HasShield ? [new(LevelBoosterContextType.Tutorial, BoosterType.Shield)] : [], false);
        return new TrialLevel(state, level, UpgradeLevel, SharedSprites);
    }

    private async Task Begin()
    {
        await GameState.Instance.SoundController.OnSceneLoad(default, FarmContext.Instance.BundlesLoader);
        if (!IsDestroyed) Init();
    }
}
