using System.Xml;
using System.Xml.Schema;

namespace QN.Configs;

/// <summary>The schemas of one pack's configs, each compiled together with the base schema.</summary>
public sealed class XmlSchemaCache
{
    private const string BaseSchema = "ConfigSchemas/BaseSchema";

    private readonly Dictionary<string, Item> _sets = [];

    /// <summary>Fetches the texts. For the main thread, before any other asks for the set.</summary>
    public void PreloadSchemaSet(string schemaPath)
    {
        if (!_sets.ContainsKey(schemaPath)) _sets[schemaPath] = new Item(LoadXmlContentFromAssets(BaseSchema), LoadXmlContentFromAssets(schemaPath));
    }

    /// <summary>None when there is no schema for the config, or none that can be used.</summary>
    public XmlSchemaSet? LoadSchemaSet(string schemaPath)
    {
        PreloadSchemaSet(schemaPath);
        Item item = _sets[schemaPath];
        return item.Set ??= Compile(item);
    }

    private static XmlSchemaSet? Compile(Item item)
    {
        if (LoadXmlSchema(item.BaseContent) is not { } baseSchema || LoadXmlSchema(item.Content) is not { } schema) return null;
        try
        {
            var set = new XmlSchemaSet();
            set.Add(baseSchema);
            set.Add(schema);
            set.Compile();
            return set;
        }
        catch (XmlSchemaException exception)
        {
            Log.TraceException(exception);
            return null;
        }
    }

    private static string LoadXmlContentFromAssets(string path) => Assets.Resource<TextAsset>(path)?.Text ?? "";

    private static XmlSchema? LoadXmlSchema(string text)
    {
        if (text.Length == 0) return null;
        try
        {
            using XmlReader reader = XmlUtils.CreateXmlReader(text);
            return XmlSchema.Read(reader, null);
        }
        catch (Exception exception) when (exception is XmlException or XmlSchemaException)
        {
            Log.TraceException(exception);
            return null;
        }
    }

    private sealed class Item(string baseContent, string content)
    {
        public string BaseContent { get; } = baseContent;
        public string Content { get; } = content;
        public XmlSchemaSet? Set { get; set; }
    }
}
