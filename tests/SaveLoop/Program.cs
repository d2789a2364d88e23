using System.Globalization;
using System.Xml;
using QN.Utils.Xml;

namespace Tillory.SaveLoop;

/// <summary>
/// Saves the document "save.xml" again and again, as fast as it can, and tells the number of each save that is done. Made to be killed.
/// Arguments: folder, number of saves.
/// </summary>
public static class Program
{
    public const string DocumentName = "save.xml";
    private const int Lines = 2000;

    public static int Main(string[] args)
    {
        int number = XmlUtils.LoadXmlDocumentFromDirectory(DocumentName, false, 0, args[0]).Document is { } last ? GetNumber(last) : 0;
        int end = number + int.Parse(args[1], CultureInfo.InvariantCulture);
        while (number < end)
        {
            if (!XmlUtils.SaveXmlDocumentToDirectory(Create(++number), DocumentName, false, true, args[0]).Success) return 1;
            Console.WriteLine(number);
        }
        return 0;
    }

    /// <summary>The number that every line of a whole document carries; -1 when they differ.</summary>
    public static int GetNumber(XmlDocument document)
    {
        List<int> numbers = document.DocumentElement!.LoadNodeList("line", "number", -1);
        return numbers.Count == Lines && numbers.Distinct().Count() == 1 ? numbers[0] : -1;
    }

    private static XmlDocument Create(int number)
    {
        var document = new XmlDocument();
        XmlElement root = document.CreateElement("root");
        document.AppendChild(root);
        root.SaveNodeList("line", "number", Enumerable.Repeat(number, Lines));
        return document;
    }
}
