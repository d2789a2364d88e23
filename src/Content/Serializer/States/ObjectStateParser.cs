using System.Collections;
using QN.Core.ConfigSerializer.Data;

namespace QN.Core.ConfigSerializer;

/// <summary>Fills records from the trees of <see cref="ObjectStateSerializer"/>, by the rules of <see cref="CustomXmlParser"/> without format versions.</summary>
public sealed class ObjectStateParser(ReflectionCache cache)
{
    public void ParseConfig(IParseableConfig record, ObjectState node, int sequencePosition = 0)
    {
        ParseableConfigInfo info = cache.GetImplementationInfo(record.GetType());
        info.IndexProperty?.SetValue(record, sequencePosition);
        foreach (ParseablePropertyInfo property in info.Properties)
        {
            ObjectState? state = node.Props.FirstOrDefault(candidate => candidate.Id == property.PropertyConfigName);
            if (Read(property, state) is { } value) property.SetValue(record, value);
        }
        info.AfterParsing?.Invoke(record);
    }

    private object? Read(ParseablePropertyInfo property, ObjectState? state) => property.Shape switch
    {
        PropertyShape.Single => state == null ? null : ReadItem(property, state, 0),
        PropertyShape.Dictionary => ReadDictionary(property, state),
        _ => ReadCollection(property, state),
    };

    private object ReadCollection(ParseablePropertyInfo property, ObjectState? state)
    {
        object items = Activator.CreateInstance(property.PropertyInfo.PropertyType)!;
        int position = 0;
        foreach (ObjectState entry in state is { Mode: ObjectMode.Array } ? state.Items : [])
        {
            if (ReadItem(property, entry, position) is not { } item) continue;
            property.AddItem!(items, item);
            position++;
        }
        return items;
    }

    private IDictionary ReadDictionary(ParseablePropertyInfo property, ObjectState? state)
    {
        var entries = (IDictionary)Activator.CreateInstance(property.PropertyInfo.PropertyType)!;
        foreach (ObjectState entry in (state?.Items ?? []).Where(entry => entry.Mode == ObjectMode.DictionaryEntry))
        {
            if (entry.DKey?.Value is { Length: > 0 } key && entry.DValue != null
                && property.KeyParser!.ParseValue(key, "") is { } parsedKey && ReadItem(property, entry.DValue, 0) is { } value) entries.Add(parsedKey, value);
        }
        return entries;
    }

    private object? ReadItem(ParseablePropertyInfo property, ObjectState state, int position)
    {
        if (property.Kind == ValueKind.Simple) return string.IsNullOrEmpty(state.Value) ? null : property.Parser!.ParseValue(state.Value, property.ValueFormat);
        if (!property.ValueType.IsAssignableTo(typeof(IParseableConfig))) return null;
        var item = (IParseableConfig)Activator.CreateInstance(property.ValueType)!;
        ParseConfig(item, state, position);
        return item;
    }
}
