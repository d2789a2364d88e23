using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Which comics are behind the player.</summary>
public sealed class ComicsControllerState : XmlNodeSerializable<ComicsControllerState>
{
    /// <summary>The opening one.</summary>
    public bool IsComicsShown { get; set; }

    public ComicsControllerState Load(XmlNode node)
    {
        IsComicsShown = node.GetAttrValue("shown", false);
        return this;
    }

    public void Save(XmlElement element) => element.AddAttrValue("shown", IsComicsShown);
}
