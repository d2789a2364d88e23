using System.Text;

namespace Tillory.ContentBuilder;

/// <summary>A font as its bundle holds it.</summary>
/// <param name="Letters">What <see cref="Font.Write"/> wrote.</param>
/// <param name="Pages">The textures to which the font refers, by their names.</param>
/// <param name="Lacking">Characters that no face has.</param>
public sealed record BakedFont(byte[] Letters, IReadOnlyList<(string Name, byte[] Texture)> Pages, string Lacking)
{
    public byte[] Pack() => PartBuild.Bytes(writer =>
    {
        Write(writer, Letters);
        writer.WriteList(Pages, page =>
        {
            writer.Write(page.Name);
            Write(writer, page.Texture);
        });
        writer.Write(Lacking);
    });

    public static BakedFont Unpack(byte[] packed)
    {
        using var reader = new BinaryReader(new MemoryStream(packed), Encoding.UTF8);
        return new BakedFont(Read(reader), reader.ReadArray(() => (reader.ReadString(), Read(reader))), reader.ReadString());
    }

    private static void Write(BinaryWriter writer, byte[] bytes)
    {
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }

    private static byte[] Read(BinaryReader reader) => reader.ReadBytes(reader.ReadInt32());
}
