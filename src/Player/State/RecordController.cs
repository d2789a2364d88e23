using System.Xml;

namespace Tillory.Core.State;

/// <summary>A controller that keeps its data in one record of the saved game.</summary>
public abstract class RecordController<TRecord>(ISavedGame owner) : BaseStateController(owner) where TRecord : XmlNodeSerializable<TRecord>, new()
{
    protected internal TRecord Saved { get; private set; } = new();

    public override void Reset() => Saved = new TRecord();

    public override void Load(XmlNode node) => Saved = Saved.Load(node);

    public override void Save(XmlElement elem) => Saved.Save(elem);
}
