namespace Tillory.Engine;

/// <summary>What an entry of a bundle file holds. The numbers are stored in the files.</summary>
public enum AssetKind : byte
{
    Bytes = 0,
    Text = 1,
    Texture = 2,
    Sprite = 3,
    Figure = 4,
    Font = 5,
    Sound = 6,
    Template = 7,
    Scene = 8,
    Record = 9,
    BundleTable = 10,
}
