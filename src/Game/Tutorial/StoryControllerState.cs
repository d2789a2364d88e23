using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The levels whose story is told.</summary>
public sealed class StoryControllerState : XmlNodeSerializable<StoryControllerState>
{
    public List<int> FinishedLevelIndexes { get; private set; } = [];

    public StoryControllerState Load(XmlNode node)
    {
        FinishedLevelIndexes = node.LoadNodeList("finished", "index", 0);
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeList("finished", "index", FinishedLevelIndexes);
}
