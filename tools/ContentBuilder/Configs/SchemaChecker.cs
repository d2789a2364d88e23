using System.Xml;
using System.Xml.Linq;
using System.Xml.Schema;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Checks configs by the schemas that the game will check newer ones with. A config without a schema passes.</summary>
internal sealed class SchemaChecker(IReadOnlyDictionary<string, string> schemas, Problems problems)
{
    public void Check(ConfigFile config)
    {
        if (!schemas.TryGetValue(config.Class, out string? schema)) return;
        var set = new XmlSchemaSet();
        foreach (string text in new[] { schemas[SchemaMaker.BaseSchema], schema }) set.Add(null, XmlReader.Create(new StringReader(text)));
        config.Document.Validate(set, (item, fault) => problems.Add(config.Path, config.LineOf((XObject)item!), fault.Message));
    }
}
