using System.Numerics;

namespace Tillory.Tests;

public class GridTests
{
    [Theory]
    [InlineData(1920, 1080, 30, 45, 240, 21, 15)]
    [InlineData(1440, 1080, 30, 45, 0, 16, 0)]
    [InlineData(2400, 1080, 30, 45, 480, 26, 30)]
    [InlineData(1600, 900, 25, 38, 200, 21, 12.5f)]
    [InlineData(1080, 810, 22, 33, 0, 16, 0)]
    public void The_grid_follows_the_window(int width, int height, int font, int fieldFont, float left, int wholeWidth, float wholeLeft)
    {
        using var game = new Headless(width: width, height: height);
        Assert.Equal((font, fieldFont), (DebugGuiUtils.FontSize, (int)DebugGuiUtils.InputFieldStyle.FontSize));
        Assert.Equal((16, left), (DebugGuiUtils.MaxGridWidth, DebugGuiUtils.LeftOffset));
        using (new DebugGuiUtils.ExpandedScope())
        {
            using (new DebugGuiUtils.ExpandedScope()) { }
            Assert.Equal((wholeWidth, wholeLeft), (DebugGuiUtils.MaxGridWidth, DebugGuiUtils.LeftOffset));
        }
        Assert.False(DebugGuiUtils.IsExpanded);
    }

    [Theory]
    [InlineData("0 0 1 0 1 1 0 1", "3 2 1 1 0 3")]
    [InlineData("0 0 0 1 1 1 1 0", "0 1 2 2 3 0")]
    [InlineData("0 0 2 0 2 1 1 1 1 2 0 2", "0 5 3 3 2 0 5 4 3 2 1 0")]
    [InlineData("0 0 1 1", "")]
    [InlineData("0 0 1 1 2 2", "")]
    public void A_polygon_is_cut_into_triangles(string corners, string triangles)
    {
        float[] numbers = [.. corners.Split(' ').Select(float.Parse)];
        Vector2[] points = [.. numbers.Chunk(2).Select(static pair => new Vector2(pair[0], pair[1]))];
        Assert.Equal(triangles, string.Join(' ', new Triangulator(points).Triangulate()));
    }
}
