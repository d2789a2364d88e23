namespace Tillory.Core.Controller.State;

/// <summary>Somebody who is out in the town.</summary>
public sealed class MetaCharacterState : XmlNodeSerializable<MetaCharacterState>
{
    [Saved("id")] public string Id { get; set; } = "";

    /// <summary>Brings something. The others come to buy.</summary>
    [Saved("type")] public bool IsDelivering { get; set; }

    [Saved("mode", AsNumber = true)] public MetaCharacterMode CurMode { get; set; }

    /// <summary>The building where they belong.</summary>
    [Saved("owner_id")] public string OwnerId { get; set; } = "";

    /// <summary>The building to which they go. Empty on the way back.</summary>
    [Saved("dst_id")] public string DestinationId { get; set; } = "";

    /// <summary>What they carry. Empty for nothing.</summary>
    [Saved("resource_type")] public string TransferResourceType { get; set; } = "";

    [Saved("resource_amount")] public int TransferResourceAmount { get; set; }

    /// <summary>How long they have sat in the café.</summary>
    [Saved("cafe_timer")] public TimeDelta CafeTimer { get; set; }

    [Saved] public GridCoords CurCoords { get; set; }
}
