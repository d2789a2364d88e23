/*
 * Pairs a booster type with the date on which its unlimited use ends, and maps both to attributes
 * of one element. It does not judge whether the time is over; that is left to its users.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Until when a booster may be used without end.</summary>
public sealed class UnlimitedBoosterState : XmlNodeSerializable<UnlimitedBoosterState>
{
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;
    public DateTime Time { get; set; }

    public UnlimitedBoosterState Load(XmlNode node)
    {
        BoosterType = BaseEnumFactory<BoosterType>.Parse(node.GetAttrValue("type", ""), BoosterType.Unknown);
        // Without the attribute the time is the smallest date, which lies in the past.
        Time = node.GetAttrValue("time", DateTime.MinValue);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("type", BoosterType.ConvertToString());
        element.AddAttrValue("time", Time);
    }
}
