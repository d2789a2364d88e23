using System.Numerics;

namespace Tillory.Engine.Tests.Drawing;

public class SortingTests : DrawingTest
{
    [Fact]
    public void Layer_comes_before_order_and_order_before_nearness_and_age()
    {
        Show("top").Layer = SortingLayer.UI;
        Show("near").Node.LocalPosition = new Vector3(0, 0, -5);
        SpriteView first = Show("first"), second = Show("second");
        Show("over").Order = 1;
        Show("under").Order = -1;
        Assert.Equal("under first second near over top", Drawn());

        first.Enabled = false;
        Assert.Equal("under second near over top", Drawn());
        first.Enabled = true;
        Assert.Equal("under first second near over top", Drawn());
        second.Node.Position = new Vector3(0, 0, 1);
        Assert.Equal("under second first near over top", Drawn());
    }

    [Fact]
    public void Ground_is_known_from_what_stands_on_it()
    {
        Sprite sheet = Picture(10, 10);
        Show("sheet", sheet);
        Assert.True(Draw().Ground.IsEmpty);

        Show("sheet", sheet).Layer = SortingLayer.Ground;
        DrawList list = Draw();
        Assert.Equal("sheet sheet", Drawn());
        Assert.Equal([list.Batches[0]], list.Ground);
    }

    [Fact]
    public void Nothing_comes_between_the_members_of_a_group()
    {
        Node house = new("house"), room = new("room", house);
        house.Add<SortingGroup>().Order = 5;
        Show("roof", parent: house).Order = 9;
        SpriteView cat = Show("cat", parent: room);
        Show("wall", parent: house).Order = -7;
        Show("sky").Order = 4;
        Show("tree").Order = 6;
        Assert.Equal("sky wall cat roof tree", Drawn());

        cat.Node.SetParent(null);
        Assert.Equal("cat sky wall roof tree", Drawn());
        cat.Node.SetParent(room);
        room.Add<SortingGroup>().Order = 20;
        Assert.Equal("sky wall roof cat tree", Drawn());
        house.Get<SortingGroup>()!.Enabled = false;
        Assert.Equal("wall sky tree roof cat", Drawn());
    }

    [Fact]
    public void A_sign_over_a_house_is_not_hidden_by_the_house_before_it()
    {
        Node far = new("far"), near = new("near");
        far.Add<SortingGroup>();
        near.Add<SortingGroup>().Order = 1;
        Show("sign", parent: far).Layer = SortingLayer.Signs;
        Show("far wall", parent: far);
        Show("near wall", parent: near);
        Assert.Equal("far wall near wall sign", Drawn());
    }

    [Fact]
    public void One_that_cannot_draw_itself_does_not_stop_the_others()
    {
        Show("before");
        new Node("broken").Add<Broken>();
        Show("after");
        Assert.Equal("before after", Drawn());
        Assert.Equal(["torn"], TakeErrors());
    }

    private sealed class Broken : Drawable
    {
        protected internal override void Draw(DrawList list) => throw new InvalidOperationException("torn");
    }
}
