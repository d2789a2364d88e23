using System.Xml;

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

    protected override void OnCreated()
    {
        // What the visitor does here must never reach the player's own game.
        if (GameState.SafeInstance != null) return;
        FarmContext.OpenSavedGame().BeginUnsaveGroup(saveAnyways: false);
        FarmContext.Instance.ConfigsLoader.SetConfigPreprocessor(AddWorkshop);
        FarmContext.Instance.ConfigsLoader.Unload<FarmsConfig>();
        GameState.Instance.TryRefreshConfigs();
    }

    protected override void OnStarted() => Begin().Forget(this);

    protected override BaseCurLevelInfoProvider StartLevel(GameState state)
    {
        var level = new LevelId(FarmName, 0);
        state.LevelController.StartLevel(level, HasShield ? [new(LevelBoosterContextType.Tutorial, BoosterType.Shield)] : [], false);
        return new TrialLevel(state, level, UpgradeLevel, SharedSprites);
    }

    /// <summary>A farm whose machines are not in the game yet.</summary>
    private static bool AddWorkshop(XmlNode config, string name, string variant)
    {
        if (name != nameof(FarmsConfig)) return false;
        XmlElement farm = config.OwnerDocument!.CreateElement("farm");
        farm.SetAttribute("name", "Workshop");
        config["farms"]!.AppendChild(farm);
        return true;
    }

    private async Task Begin()
    {
        await GameState.Instance.SoundController.OnSceneLoad(default, FarmContext.Instance.BundlesLoader);
        if (!IsDestroyed) Init();
    }
}
