using System.Buffers;

namespace Tillory.Engine;

/// <summary>Room for a picture of a film. The next film uses it again.</summary>
internal sealed class FilmPicture(int length) : IDisposable
{
    public const int None = -1;

    /// <summary>At least as many bytes as the picture needs.</summary>
    public byte[] Pixels { get; private set; } = ArrayPool<byte>.Shared.Rent(length);

    /// <summary>Which one it is, from 0.</summary>
    public int Number { get; set; } = None;

    public void Dispose()
    {
        ArrayPool<byte>.Shared.Return(Pixels);
        Pixels = [];
    }
}
