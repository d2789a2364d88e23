using System.Xml;

namespace QN.Configs.Impl;

/// <summary>A config of a downloaded pack on its way from text to object.</summary>
public sealed class ConfigProcessData(string fileName, string schemaPath, string content)
{
    /// <summary>Also the name of its saved copy.</summary>
    public string FileName { get; } = fileName;

    public string SchemaPath { get; } = schemaPath;
    public string Content { get; } = content;
    public string RootPath { get; set; } = "";
    public XmlDocument? RawXmlDoc { get; private set; }
    public XmlNode? XmlRoot { get; private set; }
    public ConfigInfo? Info { get; private set; }

    public bool IsParsed => RawXmlDoc != null;
    public bool IsProcessed => XmlRoot != null;
    public bool IsLoaded => Info != null;

    public void FinishParse(XmlDocument? document) => RawXmlDoc = document;

    public void FinishProcess(XmlNode? root)
    {
        RawXmlDoc = null;
        XmlRoot = root;
    }

    public void FinishLoad(ConfigInfo? info)
    {
        XmlRoot = null;
        Info = info;
    }
}
