namespace Tillory.Core.Controller.State;

public sealed class MetaInternalStorageState : XmlNodeSerializable<MetaInternalStorageState>
{
    /// <summary>Empty when nothing is in it.</summary>
    [Saved("type")] public string ResourceType { get; set; } = "";

    [Saved("amount")] public int ResourceAmount { get; set; }
}
