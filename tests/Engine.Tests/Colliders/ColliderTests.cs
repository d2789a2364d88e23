using System.Numerics;

namespace Tillory.Engine.Tests.Colliders;

public class ColliderTests : DrawingTest
{
    /// <summary>The object stands at 10 0, twice as large and turned by a right angle; the area's offset is 5 0.</summary>
    [Theory]
    [InlineData("box", 10, 10, true)]
    [InlineData("box", 10, 31, false)]
    [InlineData("box", 29, 10, true)]
    [InlineData("circle", 10, 19.9, true)]
    [InlineData("circle", 19, 19, false)]
    [InlineData("ring", 29, 10, true)]
    [InlineData("ring", 10, 10, false)]
    [InlineData("two", -8, 10, true)]
    [InlineData("two", 10, 10, false)]
    [InlineData("two", 28, 10, true)]
    public void Areas_stand_with_their_objects(string shape, float x, float y, bool isInside)
    {
        var node = new Node("area") { LocalPosition = new Vector3(10, 0, 0), LocalRotation = 90, LocalScale = new Vector2(2, 2) };
        Collider collider = shape switch
        {
            "box" => new BoxCollider { Size = new Vector2(20, 20) },
            "circle" => new CircleCollider { Radius = 5 },
            _ => new PolygonCollider(),
        };
        if (collider is PolygonCollider polygon)
        {
            string text = shape == "ring" ? "-10 -10 10 -10 10 10 -10 10; -5 -5 5 -5 5 5 -5 5" : "-5 -10 5 -10 5 -8 -5 -8; -5 10 5 10 5 8 -5 8";
            Assert.True(Outline.TryParse(text, out Outline outline));
            polygon.Outline = outline;
        }
        collider.Offset = new Vector2(5, 0);
        node.Add(collider);

        Assert.Equal(isInside, Engine.Colliders.Find(new Vector2(x, y)) == collider);
    }

    [Fact]
    public void The_frontmost_is_found_first()
    {
        SpriteView Place(string name, int order, int group)
        {
            SpriteView view = Show(name);
            view.Order = order;
            BoxCollider area = new Node("area", view.Node).Add<BoxCollider>();
            area.Size = new Vector2(20, 20);
            area.Group = group;
            return view;
        }
        new Node("ground").Add<BoxCollider>().Size = new Vector2(100, 100);
        Place("a", 2, 0);
        SpriteView b = Place("b", 3, 1);
        Place("c", 1, 1);
        string Found(uint groups = uint.MaxValue)
        {
            var found = new List<Collider>();
            Engine.Colliders.FindAll(Vector2.Zero, found, groups);
            return string.Join(' ', found.Select(item => item.Node.Parent?.Name ?? item.Node.Name));
        }

        Draw();
        Assert.Equal("b a c ground", Found());
        Assert.Equal("b c", Found(2));
        b.Order = 0;
        Draw();
        Assert.Equal("a c b ground", Found());
        b.Node.Active = false;
        Assert.Equal("a c ground", Found());
    }

    [Theory]
    [InlineData("0 0 1 1")]
    [InlineData("0 0 1 1 2")]
    [InlineData("0 0 1 1 2 x")]
    [InlineData("0 0 1 1 2 0;")]
    public void Broken_outlines_are_refused(string text) => Assert.False(Outline.TryParse(text, out _));

    [Fact]
    public void A_sign_over_a_house_does_not_bring_the_house_to_the_front()
    {
        SpriteView far = Show("far"), near = Show("near");
        new Node("sign", far.Node).Add<Canvas>().Layer = SortingLayer.Signs;
        far.Node.Add<BoxCollider>().Size = near.Node.Add<BoxCollider>().Size = new Vector2(20, 20);
        Drawn();
        Assert.Equal(near.Node, Engine.Colliders.Find(Vector2.Zero)?.Node);
    }
}
