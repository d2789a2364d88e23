namespace Tillory.Core.Controller;

/// <summary>The player's town.</summary>
public sealed class MetaController(
    GameState owner, IConfigsLoader configs, DefsController defs, ProgressController progress, BalanceController balance,
    SpriteSetupController spriteSetup, TimeController time)
    : RecordController<KeptRecord>(owner)
{
    private MetaConfig? _config;

    public override string Name => "meta";

    public override void TryRefreshConfig() => _config = configs.GetLatest<MetaConfig>();

    /// <summary>Null for a material that this town does not know.</summary>
    public MetaCollectibleInfo? GetCollectibleInfo(CollectibleType type)
    {
        MetaCollectibleInfo? found = _config?.CollectibleInfos.Find(info => info.CollectibleType == type);
        if (found == null && _config != null)
            Log.TraceErrorFormat(FarmLogTag.Collectibles, "No MetaCollectibleInfo for collectible type '{0}'", type.ConvertToString());
        return found;
    }

    /// <summary>Puts the town together from the saved game, once.</summary>
    public void TryCreateRuntimeState() { }

    /// <summary>The town stands still while the player cooks.</summary>
    public void OnSceneLoad(SceneName sceneName) { }

    public void StoreObject(string objectType, int amount) { }

    /// <summary>The shop tells once more that this can be built now.</summary>
    public void ResetObjectUnlockShown(string objectType) { }
}
