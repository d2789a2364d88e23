using System.Xml;
using System.Xml.Linq;
using System.Xml.Schema;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Checks configs by the schemas that the game will check newer ones with. A config without a schema passes.</summary>
internal sealed class SchemaChecker(string schemaFolder, Problems problems)
{
    private const string BaseSchema = "BaseSchema";

    public void Check(ConfigFile config)
    {
        string schema = PathOf(config.Class);
        if (!File.Exists(schema)) return;
        string read = schema;
        try
        {
            var schemas = new XmlSchemaSet();
            foreach (string path in new[] { PathOf(BaseSchema), schema }.Where(File.Exists)) schemas.Add(null, read = path);
            schemas.Compile();
            XDocument.Parse(config.Text, LoadOptions.SetLineInfo)
                .Validate(schemas, (_, fault) => problems.Add(config.Path, config.LineOf(fault.Exception.LineNumber), fault.Message));
        }
        catch (XmlSchemaException error)
        {
            problems.Add(read, error.LineNumber, error.Message);
        }
        catch (XmlException error)
        {
            problems.Add(read, error.LineNumber, error.Message);
        }
    }

    private string PathOf(string name) => Path.Combine(schemaFolder, name + ".xsd");
}
