using System.Numerics;

namespace Tillory.Engine.Tests.Interface;

public class LayoutTests : WorldTest
{
    private readonly Node _root;

    public LayoutTests() => _root = Box("root", null, 400, 200);

    /// <summary>Children of width 50, 100 and 30; the second has a layout element that wants 60 to 120.</summary>
    [Theory]
    [InlineData("", "0+50 50+100 150+30")]
    [InlineData("spacing", "0+50 60+100 170+30")]
    [InlineData("center", "110+50 160+100 260+30")]
    [InlineData("right", "220+50 270+100 370+30")]
    [InlineData("padding", "20+50 70+100 170+30")]
    [InlineData("expands", "0+50 123+100 297+30")]
    [InlineData("expands center", "37+50 160+100 333+30")]
    [InlineData("sets", "0+0 0+120 120+0")]
    [InlineData("sets expands", "0+93 93+213 307+93")]
    [InlineData("sets narrow", "0+0 0+80 80+0")]
    [InlineData("narrow center", "0+50 50+100 150+30")]
    [InlineData("sets flexible", "0+0 0+400 400+0")]
    [InlineData("ignored", "0+50 150+100 50+30")]
    [InlineData("hidden", "0+50 150+100 50+30")]
    [InlineData("moved", "0+100 100+50 150+30")]
    public void A_row_places_its_children(string rules, string places)
    {
        HorizontalLayout layout = _root.Add<HorizontalLayout>();
        Node[] children = [Box("a", _root, 50, 20), Box("b", _root, 100, 20), Box("c", _root, 30, 20)];
        LayoutElement element = children[1].Add<LayoutElement>();
        element.MinWidth = 60;
        element.PreferredWidth = 120;
        if (rules.Contains("ignored")) element.Ignored = true;
        if (rules.Contains("hidden")) children[1].Active = false;
        if (rules is "ignored" or "hidden") children[1].Rect!.AnchoredPosition = new Vector2(0, 0);
        if (rules.Contains("moved")) children[1].SiblingIndex = 0;
        if (rules.Contains("flexible")) element.FlexibleWidth = 1;
        if (rules.Contains("spacing")) layout.Spacing = 10;
        if (rules.Contains("padding")) layout.Padding = new Border(20, 0, 0, 0);
        if (rules.Contains("center")) layout.Align = ChildAlign.UpperCenter;
        if (rules.Contains("right")) layout.Align = ChildAlign.UpperRight;
        layout.ExpandsWidth = rules.Contains("expands");
        layout.SetsWidth = rules.Contains("sets");
        if (rules.Contains("narrow")) _root.Rect!.Width = 80;

        Step();
        Assert.Equal(places, string.Join(' ', _root.Children.Select(PlaceOf)));
    }

    [Fact]
    public void A_column_grows_with_its_content_and_its_parent_with_it()
    {
        VerticalLayout outer = _root.Add<VerticalLayout>();
        outer.Spacing = 5;
        _root.Add<ContentFitter>().Width = false;
        Node list = Box("list", _root, 100, 1);
        list.Add<VerticalLayout>();
        list.Add<ContentFitter>().Width = false;
        Box("foot", _root, 100, 10);
        Box("a", list, 100, 30);
        Step();
        Assert.Equal((45, 30), (_root.Rect!.Height, list.Rect!.Height));

        Node late = Box("b", list, 100, 50);
        Step();
        Assert.Equal((95, 80), (_root.Rect.Height, list.Rect.Height));
        Assert.Equal(-85 - 5, _root.Find("foot")!.Rect!.AnchoredPosition.Y);

        late.Rect!.Height = 20;
        Layouts.Settle();
        Assert.Equal(65, _root.Rect.Height);

        late.Destroy();
        Step(2);
        Assert.Equal(45, _root.Rect.Height);

        _root.Get<ContentFitter>()!.Room = new Vector2(1000, 30);
        Step();
        Assert.Equal((45, 2f / 3), (_root.Rect.Height, _root.LocalScale.Y));
    }

    [Theory]
    [InlineData(0, ChildAlign.UpperLeft, "0,0 110,0 220,0 0,60 110,60")]
    [InlineData(2, ChildAlign.UpperLeft, "0,0 110,0 0,60 110,60 0,120")]
    [InlineData(2, ChildAlign.LowerRight, "190,30 300,30 190,90 300,90 190,150")]
    public void A_grid_fills_row_after_row(int columns, ChildAlign align, string places)
    {
        GridLayout layout = _root.Add<GridLayout>();
        layout.Cell = new Vector2(100, 50);
        layout.Spacing = new Vector2(10, 10);
        layout.Columns = columns;
        layout.Align = align;
        for (int i = 0; i < 5; i++) Box("cell", _root, 1, 1);

        Step();
        Assert.Equal(places, string.Join(' ', _root.Children.Select(child => $"{child.Rect!.OffsetMin.X:0},{0 - child.Rect.OffsetMax.Y:0}")));
    }

    [Theory]
    [InlineData(AspectFit.KeepWidth, 100, 50)]
    [InlineData(AspectFit.KeepHeight, 20, 10)]
    [InlineData(AspectFit.Inside, 400, 200)]
    [InlineData(AspectFit.Cover, 600, 300)]
    public void A_picture_keeps_its_shape(AspectFit fit, float width, float height)
    {
        Node picture = Box("picture", _root, 100, 10);
        AspectFitter fitter = picture.Add<AspectFitter>();
        fitter.Ratio = 2;
        fitter.Fit = fit;
        if (fit == AspectFit.Cover) _root.Rect!.Height = 300;

        Step();
        Assert.Equal(new Vector2(width, height), picture.Rect!.Size);
    }

    [Fact]
    public void Nothing_is_put_in_order_while_nothing_changes()
    {
        _root.Add<VerticalLayout>().SetsWidth = true;
        for (int i = 0; i < 20; i++) Box("row", _root, 100, 10).Add<HorizontalLayout>();
        Step(2);
        int before = Layouts.Count;

        _root.Children[3].LocalPosition += Vector3.One;
        _root.Children[4].LocalScale = new Vector2(2, 2);
        Step(3);
        Assert.Equal(before, Layouts.Count);
        _root.Children[5].Rect!.Height = 30;
        Step();
        Assert.NotEqual(before, Layouts.Count);
    }

    private static string PlaceOf(Node child) => $"{child.Rect!.OffsetMin.X + child.Rect.AnchorMin.X * child.Parent!.Rect!.Width:0}+{child.Rect.Width:0}";

    private static Node Box(string name, Node? parent, float width, float height)
    {
        var node = new Node(name, parent);
        node.AddRect().Size = new Vector2(width, height);
        return node;
    }
}
