using System.Xml;

namespace Tillory.Core.State;

/// <summary>A controller whose record stays on this device: a player's other devices have their own.</summary>
public abstract class DeviceRecordController<TRecord>(ISavedGame owner) : BaseStateController(owner) where TRecord : XmlNodeSerializable<TRecord>, new()
{
    protected TRecord Saved { get; private set; } = new();

    /// <summary>What was chosen for this device also holds for the next player's game.</summary>
    public override void Reset() { }

    public override void LocalLoad(XmlNode node) => Saved = Saved.Load(node);

    public override void LocalSave(XmlElement elem) => Saved.Save(elem);
}
