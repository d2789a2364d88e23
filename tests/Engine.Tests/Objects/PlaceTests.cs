/*
 * Checks how nodes and interface rectangles turn local places into world ones, and what stays put
 * when a parent is changed, moved or resized.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Objects;

public class PlaceTests : WorldTest
{
    [Fact]
    public void World_place_follows_the_parents_and_survives_a_new_one()
    {
        var a = new Node("a") { LocalPosition = new Vector3(100, 0, 5), LocalRotation = 90, LocalScale = new Vector2(2, 2) };
        var b = new Node("b", a) { LocalPosition = new Vector3(10, 0, 1) };
        // The local 10 is scaled to 20, turned by 90 degrees to point up, and added to x = 100.
        // Depth is neither scaled nor turned: 5 + 1.
        Near(new Vector3(100, 20, 6), b.Position);

        var c = new Node("c") { LocalPosition = new Vector3(-7, 3, 0), LocalScale = new Vector2(-1, 1) };
        // The new parent is mirrored, so the local values have to change for the world place and
        // scale to stay.
        b.SetParent(c);
        Near(new Vector3(100, 20, 6), b.Position);
        Near(new Vector3(2, 2, 0), new Vector3(b.WorldScale.X, b.WorldScale.Y, 0));
        a.LocalPosition = default;
        Near(new Vector3(100, 20, 6), b.Position);
        c.LocalPosition += new Vector3(1, 0, 0);
        Near(new Vector3(101, 20, 6), b.Position);
    }

    [Fact]
    public void A_rectangle_keeps_its_distance_to_its_anchors()
    {
        var root = new Node("root");
        root.AddRect().SizeDelta = new Vector2(1000, 600);
        var bar = new Node("bar", root);
        UiRect rect = bar.AddRect();
        rect.AnchorMin = new Vector2(0, 1);
        rect.AnchorMax = Vector2.One;
        rect.Pivot = new Vector2(.5f, 1);
        rect.OffsetMin = new Vector2(20, -80);
        rect.OffsetMax = new Vector2(-20, -10);

        // Stretched along the top edge, it is 1000 - 20 - 20 wide and 80 - 10 high. Its pivot lies
        // 10 below the edge at 300, hence y = 290.
        Assert.Equal(new Vector2(960, 70), rect.Size);
        Near(new Vector3(0, 290, 0), bar.Position);
        root.Rect!.Size = new Vector2(500, 400);
        Assert.Equal(new Vector2(460, 70), rect.Size);
        Near(new Vector3(0, 190, 0), bar.Position);
        bar.Position += new Vector3(5, 0, 0);
        Assert.Equal(new Vector2(5, -10), rect.AnchoredPosition);
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < .001f, $"{expected} expected, {actual} found");
}
