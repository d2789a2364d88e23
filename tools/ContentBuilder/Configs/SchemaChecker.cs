using System.Xml.Linq;
using System.Xml.Schema;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Checks configs by the schemas of <see cref="SchemaMaker"/>. One of another class passes.</summary>
internal sealed class SchemaChecker(IEnumerable<Type> withSchema, Problems problems)
{
    public void Check(ConfigFile config)
    {
        if (withSchema.FirstOrDefault(type => type.Name == config.Class) is not { } type) return;
        var set = new XmlSchemaSet();
        foreach (XElement schema in new[] { SchemaMaker.MakeBase(), SchemaMaker.Make(type) }) set.Add(null, schema.CreateReader());
        config.Document.Validate(set, (item, fault) => problems.Add(config.Path, config.LineOf((XObject)item!), fault.Message));
    }
}
