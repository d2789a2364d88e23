namespace Tillory.Engine;

/// <summary>The textures with which an object and all below it are drawn.</summary>
public sealed class PictureSet
{
    private readonly List<Texture> _textures;

    public PictureSet(Node node)
    {
        IEnumerable<Sprite?> pictures = node.GetAllBelow<Image>(inactiveToo: true).Select(static image => image.Sprite);
        IEnumerable<Sprite> parts = node.GetAllBelow<IFigure>(inactiveToo: true).SelectMany(static figure => figure.Player.Data?.Pictures ?? []);
        _textures = [.. pictures.OfType<Sprite>().Concat(parts).Select(static sprite => sprite.Texture).Distinct()];
    }

    /// <summary>Ends when all can be drawn at once.</summary>
    public async Task Prepare()
    {
        foreach (Texture texture in _textures) texture.Prepare();
        await Frames.Until(() => _textures.TrueForAll(static texture => texture.IsPrepared));
    }

    /// <inheritdoc cref="Texture.PutAway"/>
    public void PutAway()
    {
        foreach (Texture texture in _textures) texture.PutAway();
    }
}
