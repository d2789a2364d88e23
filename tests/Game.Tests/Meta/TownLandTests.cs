using System.Numerics;

namespace Tillory.Tests.Meta;

public sealed class TownLandTests
{
    [Theory]
    [InlineData(3, 5, -200, 350)]
    [InlineData(3.5f, 5, -150, 375)]
    [InlineData(0, 0, 0, -50)]
    public void A_place_of_the_town_lies_somewhere_on_the_screen(float x, float y, float cartX, float cartY) =>
        Assert.Equal(new Vector2(cartX, cartY), IsoGrid.GridToCart(new Vector2(x, y)));

    /// <summary>Halves go to the even neighbour.</summary>
    [Theory]
    [InlineData(-200, 400, 3, 5, 4, 6)]
    [InlineData(0, 0, 0, 0, 0, 0)]
    [InlineData(-190, 350, 3, 4, 3, 5)]
    [InlineData(0, -140, -1, -1, -1, -1)]
    public void A_point_of_the_screen_lies_in_a_cell_and_near_a_corner(float cartX, float cartY, int x, int y, int nearestX, int nearestY)
    {
        Assert.Equal(new GridCoords(x, y), IsoGrid.CartToGrid(new Vector2(cartX, cartY)));
        Assert.Equal(new GridCoords(nearestX, nearestY), IsoGrid.CartToNearestGrid(new Vector2(cartX, cartY)));
    }

    [Fact]
    public void An_area_knows_its_corners_and_its_mirror_image()
    {
        var area = new GridArea(new GridCoords(1, 2), new GridCoords(3, 0));
        var box = new GridBoundingBox(new GridCoords(1, 0), new GridCoords(3, 2));
        Assert.Equal(box, area.BoundingBox);
        Assert.Equal((new GridCoords(1, 2), new GridCoords(3, 0)), (box.Left, box.Right));
        Assert.Equal([new GridCoords(2, 1), new GridCoords(0, 3)], area.Flipped.GridCells);

        Assert.False(area.TryAdd(new GridCoords(1, 2)));
        Assert.True(area.TryAdd(new GridCoords(4, 4)));
        Assert.Equal(new GridCoords(4, 4), area.BoundingBox.Top);
        Assert.True(area.TryRemove(new GridCoords(4, 4)));
        Assert.Equal(box, area.BoundingBox);
        Assert.True(new GridArea().BoundingBox.IsEmpty);
    }

    [Theory]
    [InlineData(3, 2, true)]
    [InlineData(4, 2, false)]
    [InlineData(2, 1, true)]
    [InlineData(1, -1, false)]
    public void A_box_meets_what_lies_in_it(int x, int y, bool meets)
    {
        var box = new GridBoundingBox(new GridCoords(1, 0), new GridCoords(3, 2));
        var cell = new GridCoords(x, y);
        Assert.Equal(meets, GridBoundingBox.Overlap(box, cell));
        Assert.Equal(meets, GridBoundingBox.Overlap(new GridBoundingBox(cell, cell), box));
    }

    [Fact]
    public void A_cell_is_a_diamond_on_the_screen()
    {
        var cell = new GridCoords(10, 4);
        Assert.Equal(new IsoBoundingBox(CartTop: new(600, 750), CartBottom: new(600, 650), CartLeft: new(500, 700), CartRight: new(700, 700)),
            IsoBoundingBox.Around(new GridBoundingBox(cell, cell)));
    }
}
