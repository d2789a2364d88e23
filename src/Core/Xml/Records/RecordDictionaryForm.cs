/*
 * Gives LoadNodeDict a factory for new records; ItemsForm finds the elements and drops entries
 * without a name before that.
 */
namespace QN.Utils.Xml;

internal sealed class RecordDictionaryForm<TRecord>() : ItemsForm<Dictionary<string, TRecord>, KeyValuePair<string, TRecord>>(
    static (node, saved) => node.LoadNodeDict(saved.Name, static _ => new TRecord()),
    static (element, saved, records) => element.SaveNodeDict(saved.Name, records))
    where TRecord : XmlNodeSerializable<TRecord>, new();
