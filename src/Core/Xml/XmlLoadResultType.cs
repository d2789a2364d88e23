namespace QN.Utils.Xml;

public enum XmlLoadResultType
{
    Loaded = 0,
    Failed = 1,
    NotFound = 2,
    InvalidXml = 3,
}
