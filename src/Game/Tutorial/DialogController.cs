using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>Finds the characters' dialogs and remembers which were held.</summary>
public sealed class DialogController(GameState owner, IConfigsLoader configs) : RecordController<DialogControllerState>(owner)
{
    public override string Name => "dialog";
}
