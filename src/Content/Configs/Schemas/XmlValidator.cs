using System.Xml;
using System.Xml.Schema;

namespace QN.Configs;

/// <summary>Checks config documents against their schemas. One without a schema passes.</summary>
public sealed class XmlValidator
{
    private readonly XmlSchemaCache _schemas = new();

    public void PreloadSchemaSet(string schemaPath) => _schemas.PreloadSchemaSet(schemaPath);

    /// <summary>The document, or none when it breaks its schema. The first fault ends the check.</summary>
    public XmlDocument? ValidateXmlDocument(string fileName, XmlDocument? document, string schemaPath)
    {
        if (document == null || _schemas.LoadSchemaSet(schemaPath) is not { } schemas) return document;
        try
        {
            document.Schemas = schemas;
            document.Validate(null);
            return document;
        }
        catch (XmlSchemaException exception)
        {
            Log.TraceException(new ConfigValidateException(fileName, exception));
            return null;
        }
    }
}
