/*
 * Keeps the ids of held dialogs; Load replaces the list from the same "finished" and "id" names
 * under which Save writes it.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The dialogs that were held.</summary>
public sealed class DialogControllerState : XmlNodeSerializable<DialogControllerState>
{
    public List<string> FinishedDialogIds { get; private set; } = [];

    public DialogControllerState Load(XmlNode node)
    {
        FinishedDialogIds = node.LoadNodeList("finished", "id");
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeList("finished", "id", FinishedDialogIds);
}
