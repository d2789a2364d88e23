namespace Tillory.Core.Controller.State;

public sealed class MetaPlacedHouseState : BaseMetaPlacedObjectState, XmlNodeSerializable<MetaPlacedHouseState>
{
    /// <summary>Empty while the people in it want nothing.</summary>
    [Saved("requested_resource")] public string RequestedResourceType { get; set; } = "";

    /// <summary>They may want something new from then on. <see cref="DateTime.MinValue"/> when that time has come.</summary>
    [Saved("generate_quest_time")] public DateTime TimeToGenerateQuest { get; set; }
}
