using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>A time without end for a booster that the player does not have yet. It begins when they get it.</summary>
public sealed class DelayedUnlimitedBoosterState : XmlNodeSerializable<DelayedUnlimitedBoosterState>
{
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;
    public TimeDelta Time { get; set; }

    /// <summary>What it was given for.</summary>
    public string Source { get; set; } = "";

    public DelayedUnlimitedBoosterState Load(XmlNode node)
    {
        BoosterType = BaseEnumFactory<BoosterType>.Parse(node.GetAttrValue("type", ""), BoosterType.Unknown);
        Time = node.GetAttrValue("time", TimeDelta.Zero);
        Source = node.GetAttrValue("source", "");
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("type", BoosterType.ConvertToString());
        element.AddAttrValue("time", Time);
        element.AddAttrValue("source", Source);
    }
}
