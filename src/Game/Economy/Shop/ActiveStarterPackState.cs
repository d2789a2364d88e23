/*
 * Holds the starter pack on offer and what was bought from it. Only the time of the last showing
 * can be set after creation; the list itself can still grow.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The starter pack that the player may buy now.</summary>
public sealed class ActiveStarterPackState : XmlNodeSerializable<ActiveStarterPackState>
{
    public string Name { get; init; } = "";
    public List<string> BoughtProductIds { get; init; } = [];
    public DateTime StartTime { get; init; }
    public DateTime LastShowTime { get; set; }

    /// <summary>
    /// Builds a new object, because the init-only properties cannot be set later. The instance it
    /// is called on stays unchanged, so the caller must use the returned one.
    /// </summary>
    public ActiveStarterPackState Load(XmlNode node) => new()
    {
        Name = node.GetAttrValue("name", ""),
        BoughtProductIds = node.LoadNodeList("bought_product_ids", "id"),
        StartTime = node.GetAttrValue("start", DateTime.MinValue),
        LastShowTime = node.GetAttrValue("last_show", DateTime.MinValue),
    };

    public void Save(XmlElement element)
    {
        element.AddAttrValue("name", Name);
        element.SaveNodeList("bought_product_ids", "id", BoughtProductIds);
        element.AddAttrValue("start", StartTime);
        element.AddAttrValue("last_show", LastShowTime);
    }
}
