/*
 * Loads scenes and data assets from authored texts and checks the objects that come of them. Load
 * of the base class puts the texts into the bundle "b", and Shelf.Log shows in which order the
 * hooks ran. The log is static, so the constructor empties it before a test.
 */
namespace Tillory.Engine.Tests.Templates;

public class SceneAndRecordTests : TemplateTest
{
    public SceneAndRecordTests() => Shelf.Log.Clear();

    [Fact]
    public void A_scene_of_any_loaded_bundle_is_found_by_name_and_wakes_as_one()
    {
        Load(("Start", """
            <Scene>
              <Object name="one"><Shelf title="1" neighbour="#two"/></Object>
              <Object name="off" active="false"><Shelf/></Object>
              <Object name="two"><Shelf title="2"/></Object>
            </Scene>
            """));
        SceneLoad load = Scenes.Load("Start");
        Step();

        Assert.True(load.IsDone);
        // The hooks run in rounds over the whole scene, so "one" can already rely on "two", which
        // stands later in the text. The inactive object leaves no line.
        Assert.Equal(["one created with 1", "two created with 2", "one enabled", "two enabled", "one started", "two started"], Shelf.Log);
        Assert.Equal("2", Scenes.Find<Shelf>()!.Neighbour!.Title);
    }

    [Fact]
    public void A_missing_scene_leaves_the_old_one()
    {
        var node = new Node("here");
        Scenes.Load("Nowhere");
        Step();
        Assert.True(node.IsAlive());
        Assert.Equal(["There is no scene \"Nowhere\" in the loaded bundles."], TakeErrors());
    }

    [Fact]
    public void A_data_asset_is_one_object_that_is_checked_when_it_is_loaded()
    {
        Bundle bundle = Load(
            ("Sweet", "<Menu next='b/Sour'><dishes><Dish name='cake' price='3'/><Dish name='pie'/></dishes></Menu>"),
            ("Sour", "<Menu next='b/Sweet'/>"),
            ("Bad", "<Menus/>"));
        Menu menu = bundle.Load<Menu>("sweet")!;

        Assert.Equal([new Dish("cake", 3), new Dish("pie")], menu.Dishes);
        // The two menus name each other; the circle ends because an address leads to the same
        // object again.
        Assert.Same(menu, menu.Next!.Next);
        Assert.Same(menu, Assets.FindAnywhere<Menu>("Sweet"));
        // "Bad" has not been read yet, so its error comes only with LoadAll below.
        Assert.Equal(["b/Sour is empty"], TakeErrors());
        Assert.Equal([menu, menu.Next], bundle.LoadAll<Menu>());
        Assert.Equal(["b/Bad(1): there is no data asset \"Menus\""], TakeErrors());
    }

    public sealed record Dish(string Name, int Price = 1);

    public sealed class Menu : Engine.Record
    {
        public List<Dish> Dishes { get; set; } = [];
        public Menu? Next { get; set; }

        public override void CheckDescription()
        {
            if (Dishes.Count == 0) Report.Error($"{Address} is empty");
        }
    }
}
