using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>A config as the game gets it, and the file that somebody has written for it.</summary>
/// <param name="path">The written file, which faults are told of.</param>
/// <param name="lineWritten">For a config that is made of something else: which line there a line of the text comes from.</param>
public sealed class ConfigFile(string path, string pack, string name, string text, Func<int, int>? lineWritten = null)
{
    private readonly Lazy<XElement> _root = new(() => XElement.Parse(text, LoadOptions.SetLineInfo));

    public string Path => path;
    public string Pack => pack;

    /// <summary>The config's class and its variant, "FarmConfig_Sunny".</summary>
    public string Name => name;
    public string Class => name.Split('_')[0];
    public string Text => text;

    /// <summary>Throws an <see cref="XmlException"/> when the text is no XML.</summary>
    public XElement Root => _root.Value;

    public static ConfigFile Read(string path) =>
        new(path, System.IO.Path.GetFileName(System.IO.Path.GetDirectoryName(path)!), System.IO.Path.GetFileNameWithoutExtension(path), File.ReadAllText(path));

    /// <summary>The same as <see cref="Root"/> in the form in which the game reads it.</summary>
    public XmlElement Open()
    {
        var document = new XmlDocument();
        document.LoadXml(text);
        return document.DocumentElement!;
    }

    public int LineOf(XObject item) => LineOf(((IXmlLineInfo)item).LineNumber);

    public int LineOf(int lineInText) => lineWritten?.Invoke(lineInText) ?? lineInText;
}
