namespace Tillory.Core.Controller;

/// <summary>Brings the tables of pictures that the next scene needs, and keeps those that all scenes share.</summary>
public sealed class SpriteSetupController(ISavedGame owner, DefsController defs, FarmController farm, ProgressController progress, DialogController dialog)
    : BaseStateController(owner)
{
    private readonly SpriteSetupCache<FarmUpgradeSpriteSetup> _upgrades = new("{0}_spritesetup");
    private readonly SpriteSetupCache<FarmIconSpriteSetup> _farmIcons = new("{0}_spritesetup");
    private readonly SpriteSetupCache<DialogCharacterSpriteSetup> _characters = new("dialog_character_{0}_spritesetup");
    private readonly SpriteSetupCache<DialogBackgroundSpriteSetup> _backgrounds = new("dialog_background_{0}_spritesetup");

    public override string Name => "sprites";

    /// <summary>Null until the first change of scene, like its neighbour.</summary>
    public SharedSpriteSetup? SharedSpriteSetup { get; private set; }

    public ShopSpriteSetup? ShopSpriteSetup { get; private set; }

    /// <summary>Null for players without a town, like its neighbour.</summary>
    public MetaTemplatesSetup? MetaTemplatesSetup { get; private set; }

    public MetaCollectiblesSpriteSetup? MetaCollectiblesSpriteSetup { get; private set; }

    public override void Reset()
    {
        SharedSpriteSetup = null;
        ShopSpriteSetup = null;
        MetaTemplatesSetup = null;
        MetaCollectiblesSpriteSetup = null;
        _upgrades.Clear();
        _farmIcons.Clear();
        ClearDialogSpriteSetupsCache();
    }

    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader)
    {
        if (sceneName.Type == SceneType.Farm) _characters.Clear();
        if (sceneName.Type != SceneType.MainMenu) _backgrounds.Clear();
        string[] upgrades = [.. UpgradeTablesFor(sceneName).Select(UpgradesOf)];
        List<Promise> loads =
        [
            LoadCommon(SharedSpriteSetup, "sharedspritesetup", nameof(SharedSpriteSetup), bundlesLoader, table => SharedSpriteSetup = table),
            LoadCommon(ShopSpriteSetup, "shop_spritesetup", nameof(ShopSpriteSetup), bundlesLoader, table => ShopSpriteSetup = table),
            // They need their kitchens, and nobody is to miss the town, or the last level of a farm, because the next farm is not here yet.
            _upgrades.TryLoad(upgrades, bundlesLoader),
            _farmIcons.TryLoad(IconsFor(sceneName).Select(IconOf), bundlesLoader),
        ];
        if (defs.GetFeature(FeatureNames.Meta))
        {
            loads.Add(LoadCommon(MetaTemplatesSetup, "metaprefabssetup", "MetaPrefabsSetup", bundlesLoader, table => MetaTemplatesSetup = table));
            loads.Add(LoadCommon(
                MetaCollectiblesSpriteSetup, "meta_collectibles_sprite_setup",
                nameof(MetaCollectiblesSpriteSetup), bundlesLoader, table => MetaCollectiblesSpriteSetup = table));
        }
        _upgrades.Keep(upgrades);
        return Promise.All(loads);
    }

    /// <summary>Null for a farm that the player is not near.</summary>
    public FarmUpgradeSpriteSetup? GetFarmSpriteSetup(string farmName) => _upgrades.Find(UpgradesOf(farmName));

    /// <inheritdoc cref="GetFarmSpriteSetup"/>
    public FarmIconSpriteSetup? GetFarmIconsSpriteSetup(string farmName) => _farmIcons.Find(IconOf(farmName));

    /// <summary>Stands where there is no further farm.</summary>
    public FarmIconSpriteSetup? GetNoFarmIconsSpriteSetup() => GetFarmIconsSpriteSetup(FarmIconSpriteSetup.NoFarmName);

    /// <summary>Brings the portraits and backgrounds of a dialog.</summary>
    public Promise PrepareDialogSpriteSetups(string dialogId, IBundlesLoader<BundleTag> bundlesLoader)
    {
        List<DialogStepInfo> steps = dialog.GetDialogInfo(dialogId)?.Steps ?? [];
        return Promise.All(
        [
            _characters.Load(steps.SelectMany(static step => step.Characters).Select(static character => character.Name), bundlesLoader),
            _backgrounds.Load(steps.Select(static step => step.Background), bundlesLoader),
        ]);
    }

    public DialogCharacterSpriteSetup? GetDialogCharacterSpriteSetup(string characterName) => _characters.Find(characterName);

    public DialogBackgroundSpriteSetup? GetDialogBackgroundSpriteSetup(string backgroundId) => _backgrounds.Find(backgroundId);

    public void ClearDialogSpriteSetupsCache()
    {
        _characters.Clear();
        _backgrounds.Clear();
    }

    private static string UpgradesOf(string farmName) => $"Farm_{farmName}_Upgrades";

    private static string IconOf(string farmName) => $"Farm_{farmName}_IconSetup";

    /// <summary>A table that is there already is kept.</summary>
    private static Promise LoadCommon<T>(T? known, string bundleName, string setupName,
        IBundlesLoader<BundleTag> bundlesLoader, Action<T> keep) where T : Record =>
        known != null ? Promise.Resolved() : SpriteSetupCache<T>.Load(bundleName, setupName, bundlesLoader).Then(keep);

    /// <summary>In a level the next one may lie on another farm, whose machines are shown when this one is won.</summary>
    private IEnumerable<string> UpgradeTablesFor(SceneName sceneName)
    {
        LevelId level = progress.LevelToPlay;
        if (sceneName.Type != SceneType.Farm) return [progress.IsLastRegularLevelWon ? progress.NextRegularLevelId.FarmName : level.FarmName];
        return FindNextLevel() is { } next && next.FarmName != level.FarmName ? [level.FarmName, next.FarmName] : [level.FarmName];
    }

    private IEnumerable<string> IconsFor(SceneName sceneName)
    {
        if (sceneName.Type is not (SceneType.MainMenu or SceneType.Farm)) yield break;
        string farmName = progress.LevelToPlay.FarmName;
        yield return farmName;
        if (FindNextLevel() is not { } next || farm.FindNextFarmName(farmName) is not { } nextFarm)
        {
            yield return FarmIconSpriteSetup.NoFarmName;
            yield break;
        }
        yield return nextFarm;
        if (sceneName.Type == SceneType.Farm && next.FarmName != farmName) yield return farm.FindNextFarmName(next.FarmName) ?? FarmIconSpriteSetup.NoFarmName;
    }

    private LevelId? FindNextLevel() => progress.IsLastRegularLevelWon ? null : farm.FindNextLevel(progress.NextLevelId);
}
