namespace Tillory.Core.Controller;

/// <summary>Suggests a booster after some losses.</summary>
public sealed class BoosterSuggestionController(GameState owner, DefsController defs) : RecordController<BoosterSuggestionControllerState>(owner)
{
    public override string Name => "booster_suggestion";
}
