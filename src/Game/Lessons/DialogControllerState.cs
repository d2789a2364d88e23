namespace Tillory.Core.Controller.State;

/// <summary>The dialogs that were held.</summary>
public sealed class DialogControllerState : XmlNodeSerializable<DialogControllerState>
{
    [Saved("finished", Item = "id")] public List<string> FinishedDialogIds { get; private set; } = [];
}
