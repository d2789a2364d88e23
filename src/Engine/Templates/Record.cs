using System.Xml.Linq;

namespace Tillory.Engine;

/// <summary>
/// A data asset: a table of pictures, the foods of a farm. Its text has the class as root element and the fields as attributes and child elements.
/// It is found by its address or by its type, and is the same object for everybody.
/// </summary>
public abstract class Record : Asset, IChecked
{
    private XElement? _text;

    /// <summary>Called once, when all fields are set. Reports what the author got wrong.</summary>
    public virtual void CheckDescription() { }

    /// <summary>None, after a report, when the text names no class of records.</summary>
    internal static Record? Read(string address, string text)
    {
        if (TemplateReader.Parse(address, text) is not { } root || new FieldReader(address).FindClass(root, typeof(Record), "data asset") is not { } type)
            return null;
        var record = (Record)type.New();
        record._text = root;
        return record;
    }

    // The fields come when the record can be found already, for two records may refer to each other.
    internal override void Complete()
    {
        if (_text is not { } text) return;
        _text = null;
        var reader = new FieldReader(Address);
        ItemPlan plan = reader.ReadItem(AuthoredType.Of(GetType()), text);
        foreach (Reference reference in reader.References) reference.Place.Tell($"a data asset has no objects: \"#{reference.Path}\" leads nowhere");
        var built = new Built(0);
        plan.Fill(this, built);
        built.Finish();
        if (IAuthoringWatcher.Current != null) return;
        try
        {
            CheckDescription();
        }
        catch (Exception error)
        {
            Report.Exception(error, this);
        }
    }
}
