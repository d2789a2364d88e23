using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>The player's town.</summary>
public sealed class MetaController(
    GameState owner, IConfigsLoader configs, DefsController defs, ProgressController progress, BalanceController balance,
    SpriteSetupController spriteSetup, TimeController time)
    : RecordController<KeptRecord>(owner)
{
    public override string Name => "meta";

    public void StoreObject(string objectType, int amount) { }

    /// <summary>The shop tells once more that this can be built now.</summary>
    public void ResetObjectUnlockShown(string objectType) { }
}
