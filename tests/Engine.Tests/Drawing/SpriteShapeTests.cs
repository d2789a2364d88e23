using System.Numerics;

namespace Tillory.Engine.Tests.Drawing;

public class SpriteShapeTests : DrawingTest
{
    private static readonly Border Rim = new(2, 3, 4, 5);

    [Fact]
    public void Borders_keep_their_size_when_a_picture_is_stretched()
    {
        SpriteView panel = Show("panel", Picture(20, 20, Rim));
        Assert.Equal(4, Draw().VertexCount);
        panel.Size = new Vector2(100, 40);
        Dictionary<Vector2, Vector2> corners = Corners();
        Assert.Equal(16, corners.Count);
        Assert.Equal(new Vector2(2 / 20f, 15 / 20f), corners[new Vector2(-48, -15)]);
        Assert.Equal(new Vector2(16 / 20f, 3 / 20f), corners[new Vector2(46, 17)]);

        panel.Size = new Vector2(3, 40);
        Assert.Equal([-1.5f, -.5f, 1.5f], Corners().Keys.Select(corner => corner.X).Distinct().Order());
    }

    /// <summary>Or the device would take a smaller copy, and blur the rim.</summary>
    [Theory]
    [InlineData(12, 40)]
    [InlineData(7, 9)]
    public void What_lies_between_the_borders_is_never_shown_smaller_than_they_are(float width, float height)
    {
        Show("panel", Picture(20, 20, Rim)).Size = new Vector2(width, height);
        ReadOnlySpan<Vertex> corners = Draw().Vertices;
        float area = 0;
        for (; corners.Length > 0; corners = corners[4..])
        {
            Vector2 place = corners[2].Position - corners[0].Position, picture = Vector2.Abs(corners[2].Uv - corners[0].Uv) * 20;
            Assert.InRange(picture.X, 0, place.X + .001f);
            Assert.InRange(picture.Y, 0, place.Y + .001f);
            area += place.X * place.Y;
        }
        Assert.Equal(width * height, area, .01f);
    }

    [Theory]
    [InlineData(ImageFill.FromLeft, .25f, 100)]
    [InlineData(ImageFill.FromTop, .9f, 360)]
    [InlineData(ImageFill.Clockwise, .125f, 50)]
    [InlineData(ImageFill.Clockwise, .7f, 283.75f)]
    [InlineData(ImageFill.CounterClockwise, .5f, 200)]
    [InlineData(ImageFill.CounterClockwise, 0, 0)]
    [InlineData(ImageFill.FromRight, 1, 400)]
    public void A_picture_is_cut_to_its_share(ImageFill fill, float amount, float area)
    {
        SpriteView bar = Show("bar", Picture(20, 20, Rim));
        bar.Fill = fill;
        bar.FillAmount = amount;
        DrawList list = Draw();
        float drawn = 0;
        for (int i = 0; i < list.IndexCount; i += 3)
        {
            Vector2 a = At(i), b = At(i + 1) - a, c = At(i + 2) - a;
            drawn += Math.Abs(b.X * c.Y - b.Y * c.X) / 2;
        }
        Vector2 At(int index) => list.Vertices[list.Indices[index]].Position;
        Assert.Equal(area, drawn, 1);
    }

    [Fact]
    public void Only_the_shape_of_a_picture_is_filled()
    {
        Sprite whole = Picture(20, 10);
        Show("roof", new Sprite(whole.Texture, whole.Uv)
        {
            Size = whole.Size,
            Area = new Rect(4, 0, 16, 10),
            Pivot = whole.Pivot,
            Corners = [Vector2.Zero, new(.5f, 1), Vector2.UnitX],
        });
        Assert.Equal(new Dictionary<Vector2, Vector2> { [new(-6, -5)] = new(0, 1), [new(2, 5)] = new(.5f, 0), [new(10, -5)] = new(1, 1) }, Corners());
        Assert.Equal(3, Draw().IndexCount);
    }

    [Fact]
    public void Mirrors_at_the_pivot_and_glows_without_covering()
    {
        SpriteView arrow = Show("arrow", Picture(20, 10));
        arrow.Node.Position = new Vector3(30, 0, 0);
        arrow.FlipX = true;
        arrow.Color = new Color(1, 1, 1, .5f);
        arrow.Glow = 1;
        Vertex first = Draw().Vertices[0];
        Assert.Equal((new Vector2(40, -5), new Vector2(0, 1), 0x00808080u), (first.Position, first.Uv, first.Color));
    }

    [Fact]
    public void A_shine_is_a_band_of_light_that_covers_nothing()
    {
        SpriteView coin = Show("coin", Picture(20, 20));
        coin.Shine = new Shine(.5f, .4f, Softness: .5f);
        Vertex[] lit = Draw().Vertices[4..].ToArray();
        Assert.All(lit, corner => Assert.Equal(0u, corner.Color >> 24));
        Assert.Equal([(-4, 0), (-2, 255), (2, 255), (4, 0)],
            lit.Select(corner => ((int)MathF.Round(corner.Position.X), (int)(corner.Color & 255))).Distinct().Order());
        coin.Shine = new Shine(1, .4f);
        Assert.Equal(4, Draw().VertexCount);
    }

    private Dictionary<Vector2, Vector2> Corners()
    {
        var corners = new Dictionary<Vector2, Vector2>();
        foreach (Vertex vertex in Draw().Vertices) corners[vertex.Position] = vertex.Uv;
        return corners;
    }
}
