namespace Tillory.Core.Controller;

/// <summary>Remembers which comics were shown.</summary>
public sealed class ComicsController(GameState owner, DefsController defs) : RecordController<ComicsControllerState>(owner)
{
    public override string Name => "comics";
}
