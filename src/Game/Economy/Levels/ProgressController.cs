using QN.Configs;
using QN.Utils;
using Tillory.Context;

namespace Tillory.Core.Controller;

/// <summary>How far the player has come through the levels.</summary>
public sealed class ProgressController(GameState owner, IConfigsLoader configs, FarmContext context, FarmController farm) : RecordController<KeptRecord>(owner)
{
    public override string Name => "progress";

    public EventBus<LevelId> OnNextLevelChanged { get; } = new();

    public LevelId NextRegularLevelId { get; } = new();

    public bool IsLastRegularLevelWon => false;
}
