using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What the player has been taught.</summary>
public sealed class TutorialControllerState : XmlNodeSerializable<TutorialControllerState>
{
    private Dictionary<string, bool> _tutorials = [];

    /// <summary>Begun and left before the end.</summary>
    public List<string> UnfinishedTutorials { get; private set; } = [];

    public bool IsTutorialFinished(string name) => _tutorials.GetValueOrDefault(name);

    public void SetTutorialFinished(string name, bool finished) => _tutorials[name] = finished;

    public TutorialControllerState Load(XmlNode node)
    {
        UnfinishedTutorials = node.LoadNodeList("unfinished_tutorial", "value");
        _tutorials = node.LoadNodeDict("tutorial", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.SaveNodeList("unfinished_tutorial", "value", UnfinishedTutorials);
        element.SaveNodeDict("tutorial", _tutorials);
    }
}
