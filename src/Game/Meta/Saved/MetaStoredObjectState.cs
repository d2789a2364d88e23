namespace Tillory.Core.Controller.State;

public sealed class MetaStoredObjectState : XmlNodeSerializable<MetaStoredObjectState>
{
    [Saved("type")] public string Type { get; set; } = "";
    [Saved("amount")] public int Amount { get; set; }
}
