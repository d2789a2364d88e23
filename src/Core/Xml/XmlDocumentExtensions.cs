using System.Xml;

namespace QN.Utils.Xml;

/// <summary>Documents that hold one record under the element "root".</summary>
public static class XmlDocumentExtensions
{
    private const string Root = "root";

    public static XmlDocument CreateFrom<T>(this XmlDocument document, XmlNodeSaveable<T> instance)
    {
        XmlElement root = document.CreateElement(Root);
        instance.Save(root);
        document.AppendChild(root);
        return document;
    }

    /// <summary>A document without "root" gives a new record.</summary>
    public static T LoadAs<T>(this XmlDocument document) where T : XmlNodeLoadable<T>, new() => document.LoadFromXPath(Root, new T());
}
