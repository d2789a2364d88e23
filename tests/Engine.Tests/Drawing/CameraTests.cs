using System.Numerics;

namespace Tillory.Engine.Tests.Drawing;

public class CameraTests : DrawingTest
{
    [Theory]
    [InlineData(0, 0, 1, 1, 100, 150)]
    [InlineData(.5f, 0, .5f, 1, 300, 150)]
    public void Points_of_the_world_are_found_on_the_screen_and_back(float x, float y, float width, float height, float screenX, float screenY)
    {
        Camera.Node.Position = new Vector3(1000, 500, -10);
        Camera.Viewport = new Rect(x, y, width, height);
        var world = new Vector3(1000 + (screenX == 100 ? -50 : 0), 525, 3);
        Assert.Equal(new Vector2(screenX, screenY), Camera.ToScreen(world));
        Assert.Equal(world, Camera.ToWorld(new Vector2(screenX, screenY), 3));
        Assert.Equal(.75f, Camera.ToViewport(world).Y);
    }

    [Theory]
    [InlineData(3000, 900, 525, 0, 1950, 900)]
    [InlineData(900, 1600, 0, 462, 900, 675)]
    [InlineData(1600, 900, 0, 0, 1600, 900)]
    public void A_window_of_an_unusual_shape_gets_bars(int width, int height, int left, int bottom, int shownWidth, int shownHeight)
    {
        Screen.SetSize(width, height);
        Rect shown = Camera.Pixels;
        Assert.Equal((left, bottom, shownWidth, shownHeight),
            ((int)(shown.X + .1f), (int)(shown.Y + .1f), (int)MathF.Round(shown.Width), (int)MathF.Round(shown.Height)));
        Camera.Viewport = new Rect(.5f, 0, .5f, 1);
        Assert.Equal(new Rect(width / 2f, 0, width / 2f, height), Camera.Pixels);
    }

    [Fact]
    public void Only_what_is_in_view_is_drawn_and_knows_it()
    {
        SpriteView cow = Show("cow");
        cow.Node.LocalRotation = 45;
        SpriteView hen = Show("hen");
        Assert.True(hen.IsVisible);
        hen.Node.Position = new Vector3(106, 0, 0);
        cow.Node.Position = new Vector3(106, 0, 0);
        Assert.Equal("cow", Drawn());
        Assert.True(cow.IsVisible);
        Assert.False(hen.IsVisible);

        Camera other = new Node("other").Add<Camera>();
        other.Size = 50;
        other.Node.Position = new Vector3(500, 0, 0);
        hen.Node.Position = new Vector3(500, 0, 0);
        Assert.Equal("cow hen", Drawn());
        Assert.True(cow.IsVisible && hen.IsVisible);
    }

    [Fact]
    public void Cameras_draw_by_depth_what_they_are_to_show()
    {
        Show("field");
        Show("button").Layer = SortingLayer.UI;
        SpriteView mirror = Show("mirror");
        Camera bars = new Node("bars").Add<Camera>();
        bars.Depth = int.MinValue;
        bars.Layers = 0;
        bars.Background = Color.Black;
        Camera over = new Node("over").Add<Camera>();
        over.Depth = 1;
        over.Layers = 1u << SortingLayer.UI.Id;
        mirror.Viewer = over;
        mirror.Layer = SortingLayer.UI;
        Assert.Equal("field button button mirror", Drawn());
        Assert.Equal([Color.Black, null, null], Draw().Passes.Select(static pass => pass.Background));
        Assert.Equal(Camera, Camera.Main);
    }

    [Fact]
    public void The_main_camera_tells_when_it_or_its_view_changes()
    {
        var told = new List<string>();
        Camera.MainChanged += main => told.Add(main?.Node.Name ?? "none");
        Camera.MainViewChanged += () => told.Add("view");
        Step(2);
        Assert.Equal(["camera", "view"], told);
        Camera.Node.Position += Vector3.UnitX;
        Step(2);
        Screen.SetSize(500, 500);
        Step(2);
        Assert.Equal(["view", "view"], told[2..]);
        Camera.Enabled = false;
        Step(2);
        Assert.Equal(["none", "view"], told[4..]);
    }
}
