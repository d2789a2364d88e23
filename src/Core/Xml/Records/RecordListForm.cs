/*
 * Gives LoadNodeList a factory for new records; ItemsForm asks for no names here, as the items are
 * not texts.
 */
namespace QN.Utils.Xml;

internal sealed class RecordListForm<TRecord>() : ItemsForm<List<TRecord>, TRecord>(
    static (node, saved) => node.LoadNodeList(saved.Name, static _ => new TRecord()),
    static (element, saved, records) => element.SaveNodeList(saved.Name, records))
    where TRecord : XmlNodeSerializable<TRecord>, new();
