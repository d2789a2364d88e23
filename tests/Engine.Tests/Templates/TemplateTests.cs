/*
 * Turns short texts into templates and checks the objects made from them: fields, references,
 * nested records, interface layout, the order of hooks, templates within templates, and errors.
 * Most tests build a template with the helpers of the base class, create one or two copies and
 * compare them. Shelf and Finder write to a shared log, which the constructor empties so that a
 * test sees its own lines alone. Errors are gathered while reading and creating, and TakeErrors
 * hands them over and leaves none behind.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Templates;

public class TemplateTests : TemplateTest
{
    public TemplateTests() => Shelf.Log.Clear();

    [Fact]
    public void An_object_has_the_place_the_components_and_the_fields_of_its_text()
    {
        Node node = Template("""
            <Object name="Hut" at="3 4" turn="90" scale="2" active="false">
              <Shelf title="Jam &amp; honey" depth="1.5" color="FF0000" kind="tall" steps="1 2 3" words="a b, c" box="0 1 2 3" enabled="false"/>
              <Object name="Roof" at="0 1 5" scale="1 -1"><Shelf top="#Hut" neighbour="#Roof"/></Object>
            </Object>
            """).Create();

        Shelf shelf = node.Get<Shelf>()!, roof = node.Children[0].Get<Shelf>()!;
        // Two numbers for the place leave the depth at 0, and one number for the scale counts for
        // both axes.
        Assert.Equal(("Hut", false, new Vector3(3, 4, 0), 90f, new Vector2(2)),
            (node.Name, node.Active, node.LocalPosition, node.LocalRotation, node.LocalScale));
        Assert.Equal((new Vector3(0, 1, 5), new Vector2(1, -1)), (roof.Node.LocalPosition, roof.Node.LocalScale));
        Assert.Equal(("Jam & honey", 1.5f, new Color(1, 0, 0), ShelfKind.Tall, new Rect(0, 1, 2, 3), false),
            (shelf.Title, shelf.Depth, shelf.Color, shelf.Kind, shelf.Box, shelf.Enabled));
        Assert.Equal([1, 2, 3], shelf.Steps);
        // Words are parted at commas and not at spaces, so "a b, c" gives two of them.
        Assert.Equal(["a b", "c"], shelf.Words);
        // The roof's text has no steps, so the default of the field stays.
        Assert.Equal([7], roof.Steps);
        Assert.Equal((node, roof), (roof.Top, roof.Neighbour));
    }

    [Fact]
    public void Records_stand_inside_and_every_object_gets_its_own()
    {
        Template template = Template("""
            <Object name="Hut">
              <Shelf title="x">
                <best label="plum" lid="#Hut"/>
                <jars>
                  <Jar label="pear"/>
                  <BigJar handles="1"/>
                  <Item>fig</Item>
                </jars>
                <sugar count="5"/>
                <words><Item>one, two</Item><Item>three</Item></words>
                <top>#Hut</top>
                <places>5 6</places>
              </Shelf>
            </Object>
            """);
        Shelf one = template.Create<Shelf>()!, two = template.Create<Shelf>()!;

        Assert.Equal(("plum", one.Node), (one.Best.Label, one.Best.Lid));
        // BigJar has no label in the text and keeps the empty one; the plain text of an Item
        // becomes the label of a Jar.
        Assert.Equal(["pear", "", "fig"], one.Jars.Select(jar => jar.Label));
        Assert.Equal(1, Assert.IsType<BigJar>(one.Jars[1]).Handles);
        Assert.Equal(new Amount(5, "g"), one.Sugar);
        // Within an Item a comma parts nothing, unlike in an attribute.
        Assert.Equal(["one, two", "three"], one.Words);
        Assert.Equal([new Vector2(5, 6)], one.Places);
        Assert.Same(one.Node, one.Top);
        // Copies that shared a list or a record would change each other.
        Assert.NotSame(one.Jars, two.Jars);
        Assert.NotSame(one.Best, two.Best);
    }

    // A parent of 200 x 100 around its middle.
    [Theory]
    [InlineData("at='10 20' size='40 30'", -10, 5, 40, 30)]
    [InlineData("at='10 20'", 10, 20, 0, 0)]
    [InlineData("layout='left top' at='10 -10' size='20 10'", -100, 35, 20, 10)]
    [InlineData("layout='right' pivot='right' at='-5 0' size='20 10'", 75, -5, 20, 10)]
    [InlineData("layout='fill'", -100, -50, 200, 100)]
    [InlineData("layout='fill' margin='5'", -95, -45, 190, 90)]
    [InlineData("layout='fill' margin='1 2 3 4' pivot='left bottom'", -99, -46, 196, 94)]
    [InlineData("layout='fill top' size='0 20' pivot='top' at='0 -3'", -100, 27, 200, 20)]
    [InlineData("layout='stretch left' size='20 0' margin='0 10 0 0'", -110, -50, 20, 90)]
    [InlineData("layout='0 0 0.5 1'", -100, -50, 100, 100)]
    public void An_interface_object_keeps_to_its_parent(string attributes, float x, float y, float width, float height)
    {
        // The parent reaches from -100 to 100 and from -50 to 50. Margins count left, top, right,
        // bottom: "1 2 3 4" gives x = -100 + 1, y = -50 + 4, width = 200 - 1 - 3 and height = 100
        // - 2 - 4.
        UiRect rect = Template($"<Object size='200 100'><Object {attributes}/></Object>").Create().Children[0].Rect!;
        Vector3 place = rect.Node.LocalPosition;
        Rect local = rect.Local;
        // The local rectangle is measured from the pivot, so the place of the node is added to
        // compare in the parent's coordinates, whatever the pivot is.
        Assert.Equal(new Rect(x, y, width, height), new Rect(place.X + local.X, place.Y + local.Y, local.Width, local.Height));
    }

    [Fact]
    public void All_fields_are_set_before_the_first_hook_and_the_model_runs_none()
    {
        Template template = Template("""
            <Object name="a">
              <Shelf title="1"/>
              <Object name="b"><Finder/><Shelf title="2"/></Object>
            </Object>
            """);
        Assert.Equal("1", template.Model.Get<Shelf>()!.Title);
        // The model has had OnAuthored called, but none of the hooks for created, enabled or
        // started.
        Assert.Equal(["found 1"], Shelf.Log);
        // The type is written as Engine.Template because the inherited method Template hides its
        // short name.
        Assert.Same(template, Engine.Template.Of(template.Model.GetBelow<Finder>(true)!));

        Shelf.Log.Clear();
        Node made = template.Create();
        // Finder stands below the first shelf and above the second, yet its line comes before both
        // are created: a whole copy is filled in before its first hook runs.
        Assert.Equal(["found 1", "a created with 1", "b created with 2", "a enabled", "b enabled"], Shelf.Log);
        Step();
        Assert.Equal(["a started", "b started"], Shelf.Log[5..]);
        // Only objects of the model lead back to their template; a made copy does not.
        Assert.Null(Engine.Template.Of(made.Get<Shelf>()!));
    }

    [Fact]
    public void A_template_uses_another_one_and_changes_it()
    {
        Bundle bundle = Load(
            ("Jar", """
                <Object name="Jar" at="1 1">
                  <Shelf title="jar" depth="2" top="#Lid"/>
                  <Object name="Lid"><Object name="Knob"><Shelf title="knob" neighbour="#Jar"/></Object></Object>
                </Object>
                """),
            ("Rack", """
                <Object name="Rack">
                  <Shelf neighbour="#Lid"/>
                  <Use template="b/Jar" name="Left"/>
                  <Use template="b/Jar" name="Right" at="5 0">
                    <Shelf title="honey"/>
                    <Finder/>
                    <Part name="Lid/Knob" active="false"><Shelf title="gold"/></Part>
                    <Object name="Lid"><Shelf title="spoon"/></Object>
                  </Use>
                </Object>
                """),
            ("Variant", "<Use template='b/Rack' name='Big'><Part name='Right/Knob' turn='5'/></Use>"));
        // Rack uses Jar twice with different changes, and Variant uses Rack in turn. Its path
        // "Right/Knob" leaves out the Lid in between and must still reach the knob.
        Node rack = bundle.Load<Template>("Rack")!.Create(), variant = bundle.Load<Template>("Variant")!.Create();

        Shelf left = rack.Children[0].Get<Shelf>()!, right = rack.Children[1].Get<Shelf>()!, knob = right.Node.Find("Knob")!.Get<Shelf>()!;
        Assert.Equal(("Left", "jar", new Vector3(1, 1, 0)), (left.Node.Name, left.Title, left.Node.LocalPosition));
        // The text of the use replaces title, name and place, while the depth of 2 still comes
        // from Jar.
        Assert.Equal(("Right", "honey", 2, new Vector3(5, 0, 0)), (right.Node.Name, right.Title, right.Depth, right.Node.LocalPosition));
        // "#Jar" in the text of Jar means the root of this very copy, even though the use has
        // renamed it to "Right".
        Assert.Equal(("gold", false, right), (knob.Title, knob.Node.Active, knob.Neighbour));
        // Top still points to the lid of Jar itself, not to the second "Lid" that Rack adds beside
        // it.
        Assert.Equal((right.Node.Children[0], rack.Get<Shelf>()), (right.Top, right.Get<Finder>()!.Found));
        // "#Lid" in the text of Rack finds the lid written in that text, not those inside the used
        // templates.
        Assert.Equal("spoon", rack.Get<Shelf>()!.Neighbour!.Title);
        Assert.Equal(("Big", 5f), (variant.Name, variant.Children[1].Find("Knob")!.LocalRotation));
    }

    [Fact]
    public void What_is_wrong_is_told_once_and_the_rest_works()
    {
        Template template = Template("""
            <Object>
              <Shelf title="good" picture="ui/none" spare="b/none" top="#Nobody" depth="deep"/>
              <Shelff/>
              <Object name="Last"><Shelf/></Object>
            </Object>
            """);
        Shelf shelf = template.Create<Shelf>()!;
        // The second copy must not repeat the errors of the first.
        template.Create();

        Assert.Equal(("good", null, null, null, 1f), (shelf.Title, shelf.Picture, shelf.Spare, shelf.Top, shelf.Depth));
        Assert.NotNull(shelf.Node.Find("Last")!.Get<Shelf>());
        // What can be seen in the text alone is told first, in this case the depth and the unknown
        // component; references that lead nowhere follow. The number in brackets is the line
        // within the text.
        Assert.Equal([
            "b/Test(2): the field \"depth\" takes a number, not \"deep\"",
            "b/Test(3): there is no component \"Shelff\"",
            "b/Test(2): there is no object \"Nobody\"",
            "b/Test(2): there is no Template \"b/none\"",
            "b/Test(2): there is no Sprite \"ui/none\""], TakeErrors());
        Assert.Null(template.Create<Finder>());
        Assert.Equal(["The template \"b/Test\" has no Finder."], TakeErrors());
    }

    [Theory]
    [InlineData("<Object>", 1, "")]
    [InlineData("<Object>", 100_000, "</Object>")]
    public void A_text_that_is_broken_or_too_deep_makes_an_empty_object(string start, int levels, string end)
    {
        // One row opens an object and does not close it. The other is well formed but 100,000
        // levels deep, where a reader that calls itself for each level could run out of stack,
        // which .NET cannot catch.
        string text = string.Concat([.. Enumerable.Repeat(start, levels), .. Enumerable.Repeat(end, levels)]);
        // The empty object that stands in takes the name of the asset.
        Assert.Equal("Test", Template(text).Create().Name);
        Assert.StartsWith("b/Test(1): ", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_bundle_gives_the_component_of_a_template()
    {
        Bundle bundle = Load(("One", "<Object><Shelf title='1'/></Object>"), ("Two", "<Object><Finder/></Object>"),
            ("Three", "<Object><Shelf title='3'/></Object>"));
        // Templates without a shelf at their root are passed over, without an error or a gap in
        // the list.
        Assert.Equal(["1", "3"], bundle.LoadAll<Shelf>().Select(shelf => shelf.Title));
        Assert.Null(bundle.Load<Shelf>("Two"));
        // Reading components from a bundle uses the models, which must not show up in the scene.
        Assert.Empty(Scenes.Active.Objects);
    }
}
