/*
 * Checks how orderer components hand out drawing orders to the sprites below their node.
 * GraphicsOrderer counts through the tree, TopDownGraphicsOrderer goes by height on the screen,
 * and GraphicsStaticOrder exempts a node from both. Each test builds a small tree under one root,
 * adds the orderer last and reads the orders from the sprites; adding it already numbers them,
 * while later changes need a call of ReorderSprites.
 */
using System.Numerics;

namespace Tillory.Tests.Sorting;

public sealed class GraphicsOrdererTests : WorldTest
{
    private readonly Node _root;

    public GraphicsOrdererTests() => _root = new Node("root");

    [Fact]
    public void Objects_are_numbered_as_they_stand_in_the_tree()
    {
        SpriteView first = AddSprite("first", _root), below = AddSprite("below", first.Node), second = AddSprite("second", _root);
        first.Node.Active = false;
        var orderer = new GraphicsOrderer { StartIndex = 10 };
        _root.Add(orderer);
        // Counting starts one above StartIndex and takes a parent before its children. The
        // inactive node still counts.
        Assert.Equal([11, 12, 13], Orders(first, below, second));

        orderer.IgnoreInactive = true;
        below.Node.Add<SpriteView>();
        orderer.ReorderSprites();
        // Now the inactive branch is skipped: its sprites keep their old 11 and 12, the sprite
        // just added there takes no number, and "second" becomes the first one counted.
        Assert.Equal([11, 12, 11], Orders(first, below, second));
    }

    /// <summary>
    /// The outer orderer starts at 2, and in both cases the nested one uses up number 3. Without
    /// override its sprites count from 0 in their own layer and "after" follows with 4; with
    /// override they go on with 4 and 5 in the outer layer, and "after" gets 6.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { 2, 0, 1, 4 }, "Default")]
    [InlineData(true, new[] { 2, 4, 5, 6 }, "UI")]
    public void An_orderer_below_another_one_counts_for_itself_unless_it_may_be_included(bool allowOverride, int[] expected, string layer)
    {
        SpriteView before = AddSprite("before", _root);
        SpriteView nested = AddSprite("nested", _root), below = AddSprite("below", nested.Node);
        SpriteView after = AddSprite("after", _root);
        nested.Node.Add(new GraphicsOrderer { AllowOverride = allowOverride });
        _root.Add(new GraphicsOrderer { SortingLayer = SortingLayer.UI, StartIndex = 1 });

        Assert.Equal(expected, Orders(before, nested, below, after));
        Assert.Equal(layer, below.Layer.Name);
    }

    [Fact]
    public void What_has_a_place_of_its_own_keeps_it()
    {
        SpriteView pinned = AddSprite("pinned", _root);
        pinned.Node.Add(new GraphicsStaticOrder { SortingLayer = SortingLayer.UI, OrderInLayer = 99 });
        _root.Add<GraphicsOrderer>();
        _root.Add<TopDownGraphicsOrderer>();

        Assert.Equal((99, SortingLayer.UI), (pinned.Order, pinned.Layer));
    }

    [Fact]
    public void Whoever_stands_lower_lies_in_front()
    {
        SpriteView far = AddSprite("far", _root), near = AddSprite("near", _root), hat = AddSprite("hat", near.Node);
        far.Node.Position = new Vector3(0, 2.7f, 0);
        near.Node.Position = new Vector3(0, -2.7f, 0);
        near.Node.Add(new GraphicsOrderer { AllowOverride = true });
        var orderer = new TopDownGraphicsOrderer();
        _root.Add(orderer);
        new Node("camera").Add(new Camera { Size = 4.5f });
        Step();
        // A camera size of 4.5 gives a half height of 4, and the order grows as y falls. The hat
        // has no height of its own but follows its parent, so it lies in front of "far".
        Assert.Equal((4, 2, 8), (orderer.ScreenHalfHeight, far.Order, hat.Order));

        // A place far below the screen is not clamped: 4 + 20 gives 24. Passing the node renumbers
        // it without another step.
        far.Node.Position = new Vector3(0, -20, 0);
        orderer.ReorderSprites(far.Node);
        Assert.Equal(24, far.Order);
    }

    private static SpriteView AddSprite(string name, Node parent) => new Node(name, parent).Add<SpriteView>();

    private static int[] Orders(params SpriteView[] sprites) => [.. sprites.Select(sprite => sprite.Order)];
}
