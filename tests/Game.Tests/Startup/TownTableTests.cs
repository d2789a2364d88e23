using System.Numerics;

namespace Tillory.Tests.Startup;

public sealed class TownTableTests : WorldTest
{
    private static readonly Sprite Barn = NewSprite(), Road = NewSprite(), Wood = NewSprite();

    [Fact]
    public void The_towns_shop_shows_roads_and_everything_else()
    {
        var table = new MetaTemplatesSetup
        {
            MetaObjectTemplates = [new MetaObjectTemplate { Type = "Barn", ShopIcon = Barn }, new MetaObjectTemplate { Type = "Bridge", ShopIcon = Barn }],
            MetaRoadTemplates = [new MetaRoadTemplate { Type = "Bridge", ShopIcon = Road, Tile = [Road] },
                new MetaRoadTemplate { Type = "Path", ShopIcon = Road, Tile = [Road] }],
        };
        Assert.Equal([Barn, Barn, Road], new[] { "Barn", "Bridge", "Path" }.Select(table.GetMetaShopIcon));
        Assert.Empty(Log.Records);
        Assert.Null(table.GetMetaShopIcon("barn"));
        Assert.Null(table.GetMetaObjectInstance("Path"));
        Assert.Equal(["Can't find shop icon for type 'barn'", "No MetaObjectPrefab for type 'Path'"], Log.Records.Select(static record => record.Text));
    }

    [Fact]
    public void Every_building_material_has_one_picture()
    {
        CollectibleType[] types = [CollectibleType.Wood, CollectibleType.Wood, CollectibleType.Nails, CollectibleType.Bricks, CollectibleType.Paint];
        var table = new MetaCollectiblesSpriteSetup
        {
            CollectibleSetups = [.. types.Select(static (type, i) => new MetaCollectiblesSpriteSetup.CollectibleSetup { Type = type,
                Icon = i == 0 ? Wood : Barn })],
        };
        table.CheckDescription();
        Assert.Equal(["Multiple CollectibleSetups for CollectibleType 'Wood'", "No CollectibleSetup for CollectibleType 'Glass'"],
            Log.Records.Select(static record => record.Text));
        Assert.Same(Wood, table.GetCollectibleSprite(CollectibleType.Wood));
    }

    private static Sprite NewSprite() => new(new Texture(1, 1), default) { Size = Vector2.One, Area = default, Pivot = default };
}
