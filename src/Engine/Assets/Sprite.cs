using System.Numerics;

namespace Tillory.Engine;

/// <summary>What of a stretched picture keeps its size, in units.</summary>
[WrittenAs("one number, or left top right bottom")]
public readonly record struct Border(float Left, float Top, float Right, float Bottom)
{
    public static bool TryParse(string text, out Border border)
    {
        Vector4? sides = TextValues.Read(typeof(float), text) is float all ? new Vector4(all) : TextValues.Read(typeof(Vector4), text) as Vector4?;
        border = sides is { } side ? new Border(side.X, side.Y, side.Z, side.W) : default;
        return sides != null;
    }
}

/// <summary>A picture on an atlas page. Lengths are units of the world or the interface, measured from the picture's lower left corner.</summary>
public sealed class Sprite(Texture texture, Rect uv) : Asset
{
    public Texture Texture { get; } = texture;

    /// <summary>The part of the texture, from 0 to 1, measured from its UPPER left corner.</summary>
    public Rect Uv { get; } = uv;

    /// <summary>The whole picture, with the empty margin that the atlas leaves out.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>The part of the picture that is on the atlas.</summary>
    public required Rect Area { get; init; }

    /// <summary>
    /// What of <see cref="Area"/> has to be filled: the corners of a shape without dents, as shares of it from its lower left corner. None: all of it.
    /// </summary>
    public Vector2[] Corners { get; init; } = [];

    /// <summary>The point that stands at an object's position.</summary>
    public required Vector2 Pivot { get; init; }

    public Border Border { get; init; }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Texture.Name);
        writer.Write(Uv);
        writer.Write(Size);
        writer.Write(Area);
        writer.Write(Pivot);
        writer.Write(new Rect(Border.Left, Border.Top, Border.Right, Border.Bottom));
        writer.WriteList(Corners, corner => writer.Write(corner));
    }

    /// <param name="reader">What <see cref="Write"/> wrote.</param>
    /// <param name="find">Gives the textures of the sprite's bundle.</param>
    public static Sprite Read(BinaryReader reader, Func<string, Texture?> find)
    {
        string page = reader.ReadString();
        Texture texture = find(page) ?? throw new InvalidDataException($"The atlas page {page} is missing.");
        return new Sprite(texture, reader.ReadRect())
        {
            Size = reader.ReadVector2(),
            Area = reader.ReadRect(),
            Pivot = reader.ReadVector2(),
            Border = new Border(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()),
            Corners = reader.ReadArray(reader.ReadVector2),
        };
    }
}
