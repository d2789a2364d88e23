namespace Tillory.Common.SpriteSetups;

/// <summary>The pictures of what the shop sells, from the smallest pack to the largest.</summary>
public sealed class ShopSpriteSetup : Record
{
    /// <summary>For everything without a picture of its own.</summary>
    public required Sprite PackSprite { get; init; }

    [NotNullOrEmptyCollection] public List<Sprite> SoftPackSetup { get; init; } = [];
    [NotNullOrEmptyCollection] public List<BundleSpriteSetup> BundleSpriteSetups { get; init; } = [];

    public sealed class BundleSpriteSetup
    {
        public required Sprite PackSprite { get; init; }
        public required Sprite HeaderSprite { get; init; }
    }
}
