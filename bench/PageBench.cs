using System.Numerics;
using BenchmarkDotNet.Attributes;

namespace Tillory.Bench;

/// <summary>A window of 300 pictures in rows, as it stands, slides in, and changes its order, beside a bare loop that writes the same corners.</summary>
public class PageBench
{
    private const int Rows = 30, Columns = 10;

    private readonly DrawList _list = new(), _bare = new();
    private Node _window = null!;

    [GlobalSetup]
    public void Start()
    {
        World.Start();
        new Node("camera").Add<Camera>();
        _window = new Node("window", new Node("page").Add<Canvas>().Node);
        _window.Add<VerticalLayout>().Spacing = 4;
        var picture = new Sprite(new Texture(64, 64), new Rect(0, 0, 1, 1))
        {
            Size = new Vector2(40, 40),
            Area = new Rect(0, 0, 40, 40),
            Pivot = new Vector2(20, 20),
        };
        for (int row = 0; row < Rows; row++)
        {
            var line = new Node("row", _window);
            line.AddRect().Size = new Vector2(500, 40);
            line.Add<HorizontalLayout>().Spacing = 4;
            for (int column = 0; column < Columns; column++) new Node("cell", line).Add(new Image { Sprite = picture });
        }
        StandingPage();
    }

    [Benchmark(Baseline = true)]
    public void BareCorners()
    {
        _bare.Clear();
        for (int i = 0; i < Rows * Columns; i++) _bare.AddRect(new Rect(i, i, 40, 40), Color.White);
    }

    [Benchmark]
    public void StandingPage()
    {
        World.Step(1 / 60f);
        World.Draw(_list);
        World.EndFrame();
    }

    [Benchmark]
    public void SlidingPage()
    {
        _window.LocalPosition += new Vector3(.01f, 0, 0);
        StandingPage();
    }

    [Benchmark]
    public void ChangingLayout()
    {
        _window.Children[0].SiblingIndex = Rows;
        StandingPage();
    }
}
