using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>A config as the game gets it, and the file that somebody has written for it.</summary>
/// <param name="path">The written file, which faults are told of.</param>
public sealed class ConfigFile(string path, string pack, string name, XDocument document)
{
    private static readonly XmlWriterSettings Indented = new() { Indent = true, NewLineChars = "\n", Encoding = new UTF8Encoding(false) };

    private string? _text;

    public string Path => path;
    public string Pack => pack;

    /// <summary>The config's class and its variant, "FarmConfig_Sunny".</summary>
    public string Name => name;
    public string Class => name.Split('_')[0];
    public XDocument Document => document;
    public XElement Root => document.Root!;
    public string Text => _text ??= Write();

    /// <summary>Throws an <see cref="XmlException"/> when the file is no XML.</summary>
    public static ConfigFile Read(string path, Problems problems)
    {
        string text = File.ReadAllText(path);
        var file = new ConfigFile(path, System.IO.Path.GetFileName(System.IO.Path.GetDirectoryName(path)!), System.IO.Path.GetFileNameWithoutExtension(path),
            XDocument.Parse(text, LoadOptions.SetLineInfo));
        // What is written in full stays as it is, to the letter.
        if (!new ShortForms(file, problems).Expand()) file._text = text;
        return file;
    }

    /// <summary>Says where something was written that has been put into the document.</summary>
    public static void SetLine(XElement item, int line) => item.AddAnnotation(new WrittenLine(line));

    public int LineOf(XObject item)
    {
        for (XObject? at = item; at != null; at = at.Parent)
        {
            if (at.Annotation<WrittenLine>() is { } written) return written.Number;
            if (((IXmlLineInfo)at).HasLineInfo()) return ((IXmlLineInfo)at).LineNumber;
        }
        return 0;
    }

    /// <summary>The same as <see cref="Root"/> in the form in which the game reads it.</summary>
    public XmlElement Open()
    {
        var read = new XmlDocument();
        read.LoadXml(Text);
        return read.DocumentElement!;
    }

    private string Write()
    {
        var bytes = new MemoryStream();
        using (XmlWriter writer = XmlWriter.Create(bytes, Indented)) document.Save(writer);
        return Encoding.UTF8.GetString(bytes.ToArray());
    }

    private sealed record WrittenLine(int Number);
}
