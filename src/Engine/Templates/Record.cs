using System.Xml.Linq;

namespace Tillory.Engine;

/// <summary>
/// A data asset: a table of pictures, the foods of a farm. Its text has the class as root element and the fields as attributes and child elements.
/// It is found by its address or by its type, and is the same object for everybody.
/// </summary>
public abstract class Record : Asset
{
    private XElement? _text;

    /// <summary>Called once, when all fields are set.</summary>
    protected virtual void OnLoaded() { }

    /// <summary>None, after a report, when the text names no class of records.</summary>
    internal static Record? Read(string address, string text)
    {
        if (TemplateReader.Parse(address, text) is not { } root || new TemplateReader(address).FindType(root, typeof(Record), "data asset") is not { } type) return null;
        var record = (Record)AuthoredType.Of(type).New();
        record._text = root;
        return record;
    }

    // The fields come when the record can be found already: two records may refer to each other.
    internal override void Complete()
    {
        if (_text is not { } text) return;
        _text = null;
        new TemplateReader(Address).Fill(this, text);
        try
        {
            OnLoaded();
        }
        catch (Exception error)
        {
            Report.Exception(error, this);
        }
    }
}
