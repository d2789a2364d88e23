namespace Tillory.Core.Controller;

/// <summary>What the characters tell between the levels.</summary>
public sealed class StoryController(
    ISavedGame owner, IConfigsLoader configs, DefsController defs, ProgressController progress, DialogController dialog,
    SpriteSetupController spriteSetup)
    : RecordController<StoryControllerState>(owner)
{
    public override string Name => "story";
}
