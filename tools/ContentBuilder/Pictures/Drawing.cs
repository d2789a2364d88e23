using System.IO.Compression;
using System.Text;

namespace Tillory.ContentBuilder;

/// <summary>The pixels of a picture or of one part of it, without its empty margin.</summary>
/// <param name="Part">The id of the part; empty for the whole picture.</param>
/// <param name="Left">Pixels from the picture's left edge; negative for a part that reaches out.</param>
/// <param name="Top">Pixels from the picture's upper edge.</param>
/// <param name="Image">None when there is nothing to see.</param>
public sealed record Drawing(string Part, int Left, int Top, PixelImage? Image)
{
    public static byte[] Pack(IReadOnlyCollection<Drawing> drawings)
    {
        var packed = new MemoryStream();
        using (var writer = new BinaryWriter(new DeflateStream(packed, CompressionLevel.Fastest), Encoding.UTF8))
        {
            writer.Write(drawings.Count);
            foreach (Drawing drawing in drawings)
            {
                writer.Write(drawing.Part);
                writer.Write(drawing.Left);
                writer.Write(drawing.Top);
                writer.Write(drawing.Image?.Width ?? 0);
                writer.Write(drawing.Image?.Height ?? 0);
                writer.Write(drawing.Image?.Pixels ?? []);
            }
        }
        return packed.ToArray();
    }

    public static Drawing[] Unpack(byte[] packed)
    {
        using var reader = new BinaryReader(new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress), Encoding.UTF8);
        var drawings = new Drawing[reader.ReadInt32()];
        for (int i = 0; i < drawings.Length; i++)
        {
            string part = reader.ReadString();
            int left = reader.ReadInt32(), top = reader.ReadInt32(), width = reader.ReadInt32(), height = reader.ReadInt32();
            drawings[i] = new Drawing(part, left, top,
                width > 0 ? new PixelImage(width, height, reader.ReadBytes(width * height * PixelImage.BytesPerPixel)) : null);
        }
        return drawings;
    }
}
