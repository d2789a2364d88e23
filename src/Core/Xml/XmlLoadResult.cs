using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A loaded document, or why there is none. A document that nobody has saved yet is no error.</summary>
public sealed class XmlLoadResult : CustomResult
{
    private XmlLoadResult(XmlLoadResultType type, XmlDocument? document, Exception? exception) : base(type == XmlLoadResultType.Loaded, exception)
    {
        Type = type;
        Document = document;
    }

    public XmlLoadResultType Type { get; }

    public XmlDocument? Document { get; }

    public static XmlLoadResult Loaded(XmlDocument document) => new(XmlLoadResultType.Loaded, document, null);

    public static XmlLoadResult Failed(Exception error) => new(XmlLoadResultType.Failed, null, error);

    public static XmlLoadResult NotFound(Exception? error = null) => new(XmlLoadResultType.NotFound, null, error);

    public static XmlLoadResult InvalidXml(Exception error) => new(XmlLoadResultType.InvalidXml, null, error);

    public override string ToString() => $"Type: {Type}, Document: {Document}, Exception: {Exception}";
}
