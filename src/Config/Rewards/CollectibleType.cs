namespace Tillory.Common.Meta;

/// <summary>Building materials of the town. Saved by name.</summary>
public enum CollectibleType
{
    Unknown = 0,
    Wood = 1,
    Nails = 2,
    Bricks = 3,
    Glass = 4,
    Paint = 5,
}
