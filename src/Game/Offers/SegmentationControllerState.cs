namespace Tillory.Core.Controller.State;

/// <summary>The groups of players to which this one belonged when it was last looked at.</summary>
public sealed class SegmentationControllerState : XmlNodeSerializable<SegmentationControllerState>
{
    [Saved("segment")] public List<string> Segments { get; set; } = [];
}
