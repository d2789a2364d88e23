using System.Text.RegularExpressions;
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
        config.Document.Validate(set, (item, fault) => problems.Add(config.Path, config.LineOf((XObject)item!), Explain(fault.Message)));
    }

    /// <summary>What is copied and keeps its name is the commonest slip, and the schema's words for it say nothing to a designer.</summary>
    private static string Explain(string fault) =>
        Regex.Match(fault, "duplicate key sequence '(.+?)'") is { Success: true } twice ? $"\"{twice.Groups[1].Value}\" stands in this list twice" : fault;
}
