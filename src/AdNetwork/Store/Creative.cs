namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>A picture of an ad, as its file came. It was whole when it came; its pixels are read beside the frame.</summary>
/// <param name="Url">Where it came from.</param>
internal sealed record Creative(string Url, byte[] File)
{
    private Sprite? _sprite;

    public Sprite? Sprite => _sprite ??= Pixels.ToSprite(File);
}
