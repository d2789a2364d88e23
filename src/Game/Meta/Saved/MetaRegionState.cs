namespace Tillory.Core.Controller.State;

/// <summary>A region that is open.</summary>
public sealed class MetaRegionState : XmlNodeSerializable<MetaRegionState>
{
    [Loaded("name")] public string RegionId { get; set; } = "";

    /// <summary>Of an older version; kept for it.</summary>
    [Saved("unlock_shown")] public bool IsUnlockShown { get; set; }
}
