using System.Xml;

namespace QN.Configs.Impl;

/// <summary>What the index knows of a saved copy: the checksum of its XML text.</summary>
public sealed class SavedEntry : XmlNodeSerializable<SavedEntry>
{
    public uint Crc32 { get; private set; }

    public static SavedEntry Of(uint crc32) => new() { Crc32 = crc32 };

    public SavedEntry Load(XmlNode node)
    {
        Crc32 = node.GetAttrValue("crc32", 0u);
        return this;
    }

    public void Save(XmlElement element) => element.AddAttrValue("crc32", Crc32);
}
