using System.Numerics;
using System.Text;
using BenchmarkDotNet.Attributes;

namespace Tillory.Bench;

/// <summary>Making a window of forty sleeping objects from its template, beside making the same objects by hand.</summary>
public class TemplateBench
{
    private const int Rows = 13;

    private Template _template = null!;

    [GlobalSetup]
    public void Start()
    {
        World.Start();
        string rows = string.Concat(Enumerable.Range(0, Rows).Select(i => $"""
            <Object name="Row{i}" at="0 {i * 50}" size="400 50">
              <Plate width="{i}" tint="FFCC00" label="#Text{i}" numbers="1 2 3"/>
              <Object name="Text{i}" at="10 20"><Plate text="hello"/></Object>
              <Object name="Back{i}"><Plate width="2" owner="#Row{i}"/></Object>
            </Object>
            """));
        string path = Path.GetTempFileName();
        BundleFile.Write(path, "bench", [],
            [(AssetKind.Template, "Window", Encoding.UTF8.GetBytes($"<Object size=\"900 760\" active=\"false\">{rows}</Object>"))]);
        _template = Assets.LoadFile(path)!.Load<Template>("Window")!;
        File.Delete(path);
    }

    [Benchmark(Baseline = true)]
    public void ByHand()
    {
        var window = new Node("Window") { Active = false };
        window.AddRect().Size = new Vector2(900, 760);
        for (int i = 0; i < Rows; i++)
        {
            var row = new Node($"Row{i}", window);
            UiRect rect = row.AddRect();
            rect.AnchoredPosition = new Vector2(0, i * 50);
            rect.SizeDelta = new Vector2(400, 50);
            Plate plate = row.Add<Plate>();
            plate.Width = i;
            plate.Tint = new Color(1, .8f, 0);
            plate.Numbers = [1, 2, 3];

            var text = new Node($"Text{i}", row);
            text.AddRect().AnchoredPosition = new Vector2(10, 20);
            plate.Label = text.Add<Plate>();
            plate.Label.Text = "hello";

            var back = new Node($"Back{i}", row);
            back.AddRect();
            Plate other = back.Add<Plate>();
            other.Width = 2;
            other.Owner = row;
        }
        Clear(window);
    }

    [Benchmark]
    public void FromTemplate() => Clear(_template.Create());

    private static void Clear(Node window)
    {
        window.Destroy();
        World.EndFrame();
    }

    public sealed class Plate : Component
    {
        public float Width { get; set; }
        public Color Tint { get; set; }
        public string Text { get; set; } = "";
        public int[] Numbers { get; set; } = [];
        public Plate? Label { get; set; }
        public Node? Owner { get; set; }
    }
}
