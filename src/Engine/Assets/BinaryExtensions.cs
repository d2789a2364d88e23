using System.Numerics;

namespace Tillory.Engine;

/// <summary>Small values in the files that the content builder writes.</summary>
public static class BinaryExtensions
{
    public static void Write(this BinaryWriter writer, Vector2 value)
    {
        writer.Write(value.X);
        writer.Write(value.Y);
    }

    public static void Write(this BinaryWriter writer, Rect value)
    {
        writer.Write(value.X);
        writer.Write(value.Y);
        writer.Write(value.Width);
        writer.Write(value.Height);
    }

    /// <summary>A list with its length before it.</summary>
    public static void WriteList<T>(this BinaryWriter writer, IReadOnlyCollection<T> items, Action<T> write)
    {
        writer.Write(items.Count);
        foreach (T item in items) write(item);
    }

    public static Vector2 ReadVector2(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());

    public static Rect ReadRect(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    public static T[] ReadArray<T>(this BinaryReader reader, Func<T> read)
    {
        int count = reader.ReadInt32();
        if ((uint)count > reader.BaseStream.Length - reader.BaseStream.Position) throw new InvalidDataException("A list is longer than its file.");
        var items = new T[count];
        for (int i = 0; i < items.Length; i++) items[i] = read();
        return items;
    }
}
