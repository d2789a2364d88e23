using System.Numerics;

namespace Tillory.Engine.Tests.Templates;

public class TemplateTests : TemplateTest
{
    [Fact]
    public void An_object_has_the_place_the_components_and_the_fields_of_its_text()
    {
        Node node = Template("""
            <Object name="Hut" at="3 4" turn="90" scale="2" active="false">
              <Shelf title="Jam &amp; honey" depth="1.5" color="FF0000" kind="tall" steps="1 2 3" box="0 1 2 3" enabled="false"/>
              <Object name="Roof" at="0 1 5"><Shelf top="#Hut" neighbour="#Roof"/></Object>
            </Object>
            """).Create();

        Shelf shelf = node.Get<Shelf>()!, roof = node.GetBelow<Shelf>(true)!;
        roof = node.Children[0].Get<Shelf>()!;
        Assert.Equal(("Hut", false, new Vector3(3, 4, 0), 90f, new Vector2(2)), (node.Name, node.Active, node.LocalPosition, node.LocalRotation, node.LocalScale));
        Assert.Equal(("Jam & honey", 1.5f, new Color(1, 0, 0), ShelfKind.Tall, new Rect(0, 1, 2, 3), false), (shelf.Title, shelf.Depth, shelf.Color, shelf.Kind, shelf.Box, shelf.Enabled));
        Assert.Equal([1, 2, 3], shelf.Steps);
        Assert.Equal((node, roof), (roof.Top, roof.Neighbour));
    }

    private enum ShelfKind { Low, Tall }

    private sealed class Shelf : Component
    {
        [Authored] private string _title = "";

        public string Title => _title;
        public float Depth = 1;
        public Color Color { get; set; }
        public ShelfKind Kind { get; set; }
        public int[] Steps { get; set; } = [];
        public Rect Box { get; set; }
        public Node? Top { get; set; }
        public Shelf? Neighbour { get; set; }
    }
}
