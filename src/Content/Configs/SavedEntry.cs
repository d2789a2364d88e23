namespace QN.Configs.Impl;

/// <summary>What the index knows of a saved copy: the checksum of its XML text.</summary>
public sealed class SavedEntry : XmlNodeSerializable<SavedEntry>
{
    [Saved("crc32")] public uint Crc32 { get; private set; }

    public static SavedEntry Of(uint crc32) => new() { Crc32 = crc32 };
}
