using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>
/// A picture and its mipmaps, largest first: many megabytes that are needed for a moment. The runtime would keep their room for minutes, the system has it
/// back as soon as they are disposed.
/// </summary>
public sealed unsafe class PixelLevels : IDisposable
{
    private const int BytesPerPixel = 4;

    /// <summary>An option of Linux: pieces of memory from this size on go back to the system as soon as they are free. Else it learns to keep them.</summary>
    private const int SizeOfLent = -3, Large = 1 << 20;

    private byte* _bytes;

    static PixelLevels()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint setOption))
            _ = ((delegate* unmanaged<int, int, int>)setOption)(SizeOfLent, Large);
    }

    public PixelLevels(int width, int height, int count)
    {
        (Width, Height, Count) = (width, height, count);
        _bytes = (byte*)NativeMemory.Alloc((nuint)StartOf(count));
    }

    /// <summary>One picture without mipmaps.</summary>
    public PixelLevels(int width, int height, ReadOnlySpan<byte> pixels) : this(width, height, 1) => pixels.CopyTo(this[0]);

    ~PixelLevels() => Free();

    public int Width { get; }
    public int Height { get; }
    public int Count { get; }

    public Span<byte> this[int level] => new(_bytes + StartOf(level), StartOf(level + 1) - StartOf(level));

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    private void Free()
    {
        NativeMemory.Free(_bytes);
        _bytes = null;
    }

    private int StartOf(int level)
    {
        int start = 0;
        for (int i = 0; i < level; i++) start += Math.Max(1, Width >> i) * Math.Max(1, Height >> i) * BytesPerPixel;
        return start;
    }
}
