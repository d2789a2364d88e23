/*
 * Leaves reading and writing to two delegates, so one class serves each type with such a pair of
 * methods; of the SavedAttribute only the name counts.
 */
using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A value in an attribute.</summary>
internal sealed class AttributeForm<TValue>(AttributeForm<TValue>.Reader read, Action<XmlElement, string, TValue> write) : SavedForm<TValue>
{
    /// <summary>
    /// Func cannot have an out parameter.
    /// </summary>
    public delegate bool Reader(XmlNode node, string name, out TValue value);

    public override bool TryLoad(XmlNode node, SavedAttribute saved, out TValue value) => read(node, saved.Name, out value);

    public override void Save(XmlElement element, SavedAttribute saved, TValue value) => write(element, saved.Name, value);
}
