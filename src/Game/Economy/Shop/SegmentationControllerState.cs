using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The groups of players to which this one belonged when it was last looked at.</summary>
public sealed class SegmentationControllerState : XmlNodeSerializable<SegmentationControllerState>
{
    public List<string> Segments { get; set; } = [];

    public SegmentationControllerState Load(XmlNode node)
    {
        Segments = node.LoadNodeList("segment", "value");
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeList("segment", "value", Segments);
}
