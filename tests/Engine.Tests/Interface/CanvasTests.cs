/*
 * Checks how a canvas fits the window, in which order its graphics are drawn, when it is laid out
 * and painted anew, and how masks and labels turn into triangles. The base class supplies the
 * page, its camera and helpers that make boxes and play frames. Tests change nodes, play so that
 * the change reaches the page, and then read the batches and vertices of a fresh draw list. Areas
 * and sizes are turned back into units of the page by its scale.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Interface;

public class CanvasTests : InterfaceTest
{
    /// <summary>Wider windows show more at the sides, higher ones more at the top; beyond 19.5:9 there are bars.</summary>
    [Theory]
    [InlineData(3326, 1536, 3326, 1536)]
    [InlineData(1663, 768, 3326, 1536)]
    [InlineData(1920, 1080, 3013.6, 1695.1)]
    [InlineData(1024, 768, 2609.8, 1957.4)]
    [InlineData(3000, 1000, 3327.0, 1535.5)]
    public void The_canvas_fits_the_window(int width, int height, double unitsWide, double unitsHigh)
    {
        // Anchors and pivot at (1, 1) without an offset put this node's position exactly on the
        // page's upper right corner, so it can stand for that corner below.
        Node corner = Box("corner", width: 10, height: 10).Node;
        corner.Rect!.AnchorMin = corner.Rect.AnchorMax = corner.Rect.Pivot = Vector2.One;
        corner.Rect.AnchoredPosition = Vector2.Zero;
        Screen.SetSize(width, height);
        // A camera off the centre with another size shows that the page follows it.
        Camera.Node.LocalPosition = new Vector3(500, 300, -1000);
        Camera.Size = 400;
        Play();

        // The scale is the geometric mean of both ratios to 3326 by 1536. For 1920 by 1080 that is
        // the root of .577 * .703, about .637, and 1920 / .637 gives about 3013.6. At 3000 by 1000
        // the bars leave a width of 2166.7, which is what counts.
        Near(new Vector2((float)unitsWide, (float)unitsHigh), Page.Node.Rect!.Size, .2f);
        Rect view = Camera.View;
        Near(new Vector2(view.Right, view.Top), new Vector2(corner.Position.X, corner.Position.Y), .01f);
        Near(new Vector2(Camera.Pixels.Right, Camera.Pixels.Top), Camera.ToScreen(corner.Position), .01f);
    }

    [Fact]
    public void Another_reference_counts_at_once()
    {
        Screen.SetSize(1536, 1152);
        Page.Reference = new Vector2(1536, 1152);
        // No frame is played here: the size must be right as soon as the reference is set.
        Assert.Equal(new Vector2(1536, 1152), Page.Node.Rect!.Size);
        // With a match of 1 only the height decides: 1152 / 576 = 2, so the page is 1536 / 2 = 768
        // wide.
        Page.Match = 1;
        Page.Reference = new Vector2(500, 576);
        Assert.Equal(new Vector2(768, 576), Page.Node.Rect.Size);
    }

    /// <summary>Each step changes a page with "back", "group" (alpha .5) around "a" and "b", and an inner canvas with "c".</summary>
    [Theory]
    [InlineData("", "back a:128 b:128 c:128")]
    [InlineData("order", "back b:128 a:128 c:128")]
    [InlineData("group alpha 0", "back")]
    [InlineData("group off", "back")]
    [InlineData("a without sprite", "back b:128 c:128")]
    [InlineData("a clear", "back b:128 c:128")]
    [InlineData("a half", "back a:64 b:128 c:128")]
    [InlineData("inner sorts itself", "back a:128 b:128 c:128")]
    [InlineData("inner sorts itself, inner behind", "c:128 back a:128 b:128")]
    [InlineData("inner sorts itself, inner behind, group alpha 0", "back")]
    [InlineData("inner sorts itself, inner in line, c half, inner sorts itself", "back a:128 b:128 c:64")]
    [InlineData("new one", "back a:128 b:128 c:128 new")]
    [InlineData("moved up", "back b:128 c:128 a")]
    public void Graphics_are_drawn_in_tree_order(string steps, string drawn)
    {
        // The tree is back, then group with a, b and inner, which holds c. The group's .5 gives an
        // alpha of 128, and a box at half of its own gives 64. A node that leaves the group loses
        // the group's alpha, so it is listed without a number.
        Image back = Box("back");
        var group = new Node("group", Page.Node);
        group.Add<CanvasGroup>().Alpha = .5f;
        Image a = Box("a", parent: group), b = Box("b", parent: group);
        var inner = new Node("inner", group);
        inner.Add<Canvas>().Layer = SortingLayer.UI;
        Image c = Box("c", parent: inner);
        // Batches name only their texture, so each texture takes the name of its node.
        foreach (Image image in (Image[])[back, a, b, c]) image.Sprite!.Texture.Name = image.Node.Name;
        // The page is drawn before the steps, so each step has to change a finished page and not
        // merely a new one.
        Play(2);

        // Each step is played by itself, as a later one may undo an earlier one. An empty list
        // gives one empty step, which matches no case.
        foreach (string step in steps.Split(", "))
        {
            switch (step)
            {
                case "order": b.Node.SiblingIndex = 0; break;
                case "group alpha 0": group.Get<CanvasGroup>()!.Alpha = 0; break;
                case "group off": group.Active = false; break;
                case "a without sprite": a.Sprite = null; break;
                case "a clear": a.Alpha = 0; break;
                case "a half": a.Alpha = .5f; break;
                case "inner sorts itself": inner.Get<Canvas>()!.OwnSorting = true; break;
                case "inner in line": inner.Get<Canvas>()!.OwnSorting = false; break;
                case "c half": c.Alpha = .5f; break;
                // The order counts only while the inner canvas sorts itself. Being sorted apart
                // does not free it from the group's alpha, as the case with alpha 0 shows.
                case "inner behind": inner.Get<Canvas>()!.Order = -1; break;
                case "new one": Box("new").Sprite!.Texture.Name = "new"; break;
                case "moved up": a.Node.SetParent(Page.Node); break;
            }
            Play();
        }
        DrawList list = Draw();
        // The alpha is the top byte of the colour of the batch's first vertex; full alpha is left
        // out of the text.
        Assert.Equal(drawn,
            string.Join(' ',
                list.Batches.Select(batch => (uint)(list.Vertices[list.Indices[batch.FirstIndex]].Color >> 24) is var alpha and < 255
                    ? $"{batch.Texture!.Name}:{alpha}"
                    : batch.Texture!.Name)));
    }

    [Fact]
    public void A_page_that_does_not_change_is_neither_laid_out_nor_drawn_anew()
    {
        // Has room for all entries, because growing the list inside the measured part would count
        // as memory used by the page.
        var painted = new List<string>(100);
        for (int i = 0; i < 50; i++)
        {
            Node row = Box("row", 0, i).Node;
            row.Add<HorizontalLayout>();
            Box("icon", parent: row);
            Label label = new Node("label", row).Add<Label>();
            label.Font = TestFont.Regular;
            label.Text = $"Row {i}";
            label.Node.Rect!.Size = new Vector2(200, 50);
        }
        // Sits on the same page as the rows, so it is painted whenever the page is painted anew.
        new Node("witness", Page.Node).Add<Witness>().Painted = painted;
        // Lets the first layout and painting pass, so that only a page at rest is measured.
        Play(3);
        painted.Clear();
        int layouts = Layouts.Count;
        Assert.Equal(0, Allocated.By(() => Play(10)));
        Assert.Equal((0, layouts), (painted.Count, Layouts.Count));

        void Shift()
        {
            Page.Node.Children[7].LocalPosition += Vector3.One;
            Play();
        }
        // Once outside the measurement, to show that one moved child paints the page exactly once;
        // the ten that follow must then do with the memory at hand.
        Shift();
        Assert.Single(painted);
        Assert.Equal(0, Allocated.By(() =>
        {
            for (int i = 0; i < 10; i++) Shift();
        }));
    }

    /// <summary>A picture of 200 by 200 below a mask of 100 by 100, both in the middle.</summary>
    [Theory]
    [InlineData(MaskShape.Rectangle, 0, 0, 10000)]
    [InlineData(MaskShape.Rectangle, 0, 30, 9800)]
    [InlineData(MaskShape.Rectangle, 10, 0, 8133)]
    [InlineData(MaskShape.Ellipse, 0, 0, 7664)]
    public void A_mask_shows_only_what_lies_in_it(MaskShape shape, float softness, float turn, double seen)
    {
        var frame = new Node("frame", Page.Node) { LocalRotation = turn };
        Mask mask = frame.Add<Mask>();
        mask.Shape = shape;
        mask.Softness = softness;
        frame.Rect!.Size = new Vector2(100, 100);
        Box("picture", width: 200, height: 200, parent: frame);
        Play();
        // The picture has 40000 units, the mask 10000. A softness of 10 fades inwards from 100 by
        // 100 to 80 by 80, which leaves (10000 + 8000 + 6400) / 3 = 8133. The ellipse stays just
        // below the 7854 of a perfect circle of radius 50.
        Assert.Equal(seen, SeenArea(Draw()), 60d);

        mask.Enabled = false;
        Play();
        Assert.Equal(40000, SeenArea(Draw()), 60d);
    }

    [Fact]
    public void A_text_is_as_sharp_as_the_window_needs()
    {
        Label label = new Node("label", Page.Node).Add<Label>();
        label.Font = TestFont.Regular;
        label.Text = "AV <b>x</b>";
        label.Size = 20;
        label.Node.Rect!.Size = new Vector2(300, 50);
        Play();
        DrawList list = Draw();
        // Three letters with four vertices each; neither the space nor the tags draw anything.
        Assert.Equal(12, list.VertexCount);
        // Vertices 0 and 2 are opposite corners of the first letter, so their difference is its
        // size.
        Vector2 low = list.Vertices[0].Position, high = list.Vertices[2].Position;
        Near(Page.Node.LocalScale * new Vector2(10, 14), high - low, .01f);

        Assert.Equal(new Vector2(35, 20), new Vector2(label.PreferredWidth, label.PreferredHeight));
        // A hidden letter loses its four vertices, which leaves 8.
        label.Letters[0].IsVisible = false;
        Play();
        Assert.Equal(8, Draw().VertexCount);
    }

    /// <summary>The area that is covered, in square units of the page, with half seen parts counted half.</summary>
    private double SeenArea(DrawList list)
    {
        double area = 0;
        foreach (DrawBatch batch in list.Batches)
        {
            for (int i = batch.FirstIndex; i < batch.FirstIndex + batch.IndexCount; i += 3)
            {
                Vertex a = list.Vertices[list.Indices[i]], b = list.Vertices[list.Indices[i + 1]], c = list.Vertices[list.Indices[i + 2]];
                Vector2 ab = b.Position - a.Position, ac = c.Position - a.Position;
                // The cross product gives twice the triangle's area. The mean alpha of the corners
                // weighs it, which is exact where alpha changes evenly across the triangle.
                area += Math.Abs(ab.X * ac.Y - ab.Y * ac.X) / 2 * ((a.Color >> 24) + (b.Color >> 24) + (c.Color >> 24)) / 3 / 255;
            }
            // A clip does not cut the triangles in the list, so the area is capped by the clip's
            // own: 40000 becomes 10000 for the plain mask. The cap applies to the total so far,
            // which suits the single picture drawn here.
            if (batch.Clip is { } clip) area = Math.Min(area, clip.Width * clip.Height);
        }
        return area / (Page.Node.LocalScale.X * Page.Node.LocalScale.Y);
    }

    private static void Near(Vector2 expected, Vector2 actual, float tolerance) =>
        Assert.True(Vector2.Distance(expected, actual) < tolerance, $"{expected} expected, {actual} found");

    /// <summary>
    /// Notes each painting and adds nothing to the draw list.
    /// </summary>
    private sealed class Witness : Graphic
    {
        public List<string> Painted { get; set; } = [];

        protected override void Draw(DrawList list, Color color) => Painted.Add("painted");
    }
}
