namespace Tillory.Tests.Ui;

public class ShopSpriteTests : WorldTest
{
    private static readonly Texture Page = new(1, 1);

    private readonly ShopSpriteSetup _sprites = new() { PackSprite = Picture(0), SoftPackSetup = [.. Enumerable.Range(0, 5).Select(Picture)] };

    [Theory]
    [InlineData(3, "0 1 2")]
    [InlineData(5, "0 1 2 3 4")]
    [InlineData(8, "0 0 0 0 1 2 3 4")]
    public void The_last_products_have_a_picture_each(int products, string pictures)
    {
        Product[] packs = [.. Enumerable.Range(0, products).Select(static id => new Product($"pack{id}"))];
        ShopSprite shown = new Node("Product").Add(new ShopSprite { Image = new Node("Image").Add<Image>() });
        Assert.Equal(pictures, string.Join(' ', packs.Select(Show)));
        Assert.Equal("4", Show(new Product("gone")));

        string Show(IProductInfo product)
        {
            shown.InitSoftDependent(_sprites, packs, product);
            return shown.Image.Sprite!.Name;
        }
    }

    private static Sprite Picture(int level) => new(Page, default) { Name = $"{level}", Size = default, Area = default, Pivot = default };

    private sealed record Product(string ProductId) : IProductInfo
    {
        public uint SteamDlcId => 0;
        public float Price => 0;
        public ProductType Type => ProductType.SoftPack;
    }
}
