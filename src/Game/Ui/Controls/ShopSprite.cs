namespace Tillory.Ui;

/// <summary>The picture of something that the shop sells. What comes later in the shop's list holds more, and looks like more.</summary>
public sealed class ShopSprite : GameComponent
{
    public required Image Image { get; init; }

    public void InitPurchaseInfo(ShopSpriteSetup sprites, ShopController shop, IProductInfo product) => InitSprite(product.Type switch
    {
        ProductType.SoftPack => Choose(sprites.SoftPackSetup, shop.SoftPacks, product),
        ProductType.Bundle => Choose(sprites.BundleSpriteSetups, shop.Bundles, product).PackSprite,
        _ => sprites.PackSprite,
    });

    public void InitSoftDependent(ShopSpriteSetup sprites, IReadOnlyList<IProductInfo> softPacks, IProductInfo product) =>
        InitSprite(Choose(sprites.SoftPackSetup, softPacks, product));

    /// <summary>Keeps the size that it has, as does <see cref="InitHeaderDependent"/>.</summary>
    public void InitBundleDependent(ShopSpriteSetup sprites, IReadOnlyList<IProductInfo> bundles, IProductInfo product) =>
        Image.Sprite = Choose(sprites.BundleSpriteSetups, bundles, product).PackSprite;

    public void InitHeaderDependent(ShopSpriteSetup sprites, IReadOnlyList<IProductInfo> bundles, IProductInfo product) =>
        Image.Sprite = Choose(sprites.BundleSpriteSetups, bundles, product).HeaderSprite;

    public void InitSprite(Sprite sprite)
    {
        Image.Sprite = sprite;
        Image.SetNativeSize();
    }

    public void Deinit() => Image.Sprite = null;

    /// <summary>When there are more products than pictures, the first products share the first picture. One that is not in the list gets the last.</summary>
    private static T Choose<T>(IReadOnlyList<T> pictures, IReadOnlyList<IProductInfo> products, IProductInfo product)
    {
        int place = products.TakeWhile(item => item.ProductId != product.ProductId).Count();
        int surplus = Math.Max(0, products.Count - pictures.Count);
        return place == products.Count ? pictures[^1] : pictures[Math.Max(0, place - surplus)];
    }
}
