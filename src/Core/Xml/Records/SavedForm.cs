using System.Xml;

namespace QN.Utils.Xml;

/// <summary>How values of a type stand in the element of the record that they belong to.</summary>
internal abstract class SavedForm<TValue>
{
    /// <summary>False leaves the property as it is.</summary>
    public abstract bool TryLoad(XmlNode node, SavedAttribute saved, out TValue value);

    public abstract void Save(XmlElement element, SavedAttribute saved, TValue value);
}
