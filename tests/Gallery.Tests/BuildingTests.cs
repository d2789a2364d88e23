/*
 * Checks how placed buildings look on the gallery page "Buildings": figures, smoke, heaps,
 * progress pictures, builders and dust. A test picks a page number itself or lets Open turn pages
 * until a type turns up, takes one placed object with its state from the town, and lets frames run
 * in Until up to the moment worth checking. The town and the working building are searched for on
 * every access, so tests keep what they found in a local. BuildingShow.Number is static and
 * carries over from one test to the next.
 */
using System.Numerics;
using Tillory.Common;
using Tillory.Common.Meta;
using Tillory.Core.Controller;
using Tillory.Core.State;

namespace Tillory.Gallery.Tests;

/// <summary>Buildings of the town in all their states, as the gallery shows them.</summary>
public sealed class BuildingTests : GalleryTest
{
    /// <summary>
    /// The sweep begins here and takes twelve numbers in a row, so 2 to 13.
    /// </summary>
    private const int FirstWorkshop = 2;

    private static MetaController Model => GameState.Instance.MetaController;

    /// <summary>
    /// Searched for on every access, so it follows whichever page is open. It throws when the scene
    /// has no town.
    /// </summary>
    private static MetaCommonComponents Town => Scenes.FindAll<MetaCommonComponents>()[0];

    /// <summary>The one that has all it needs.</summary>
    private static PlaceableMetaObject Working =>
        Town.BuildManager.IdToPlacedObject.Values.First(static thing => Lines(thing) is [{ IsProducing: true }, ..] && thing.ObjectState!.Coords.X == 14);

    /// <summary>Whoever opens the town while something is being made sees what they would see had they been there all the time.</summary>
    [Fact]
    public void A_workshop_looks_the_same_whenever_one_comes()
    {
        // Grows by one with each page and so also ends the loop.
        List<string> types = [];
        for (int number = FirstWorkshop; types.Count < 12; number++)
        {
            // Set before the page opens, because it picks what that opening shows.
            BuildingShow.Number = number;
            GalleryPage.Open("Buildings");
            Game.Step(2);
            // Kept in a local, because Working finds only a building whose first line is producing
            // at that instant and throws when there is none.
            PlaceableMetaObject watched = Working;
            types.Add(watched.ObjectState!.Type);
            RuntimeMetaFactoryProductionLineState line = Lines(watched)![0];
            float time = line.ProductionTime;
            for (int moment = 0; moment < 10; moment++)
            {
                // Ten moments from 3.7 % to 93.7 % of the work. With 20 s of work, moment 3 waits
                // for 3.37 / 10 * 20 = 6.74 s.
                Until(() => line.IsProducing && line.ProductionTimer >= (moment + .37f) / 10 * time);
                Node late = Town.Templates.GetMetaObjectTemplate(watched.ObjectState.Type)!.Create(Town.ObjectsParent);
                // The latecomer gets the very state object of the watched building, so the two
                // differ in when they were created and not in what they show.
                late.Get<PlaceableMetaObject>()!.Init(watched.ObjectState, Town);
                AssertAlike(watched.Node, late, $"{watched.ObjectState.Type} after {line.ProductionTimer} s");
                late.Destroy();
            }
        }
        // Twelve pages have to bring twelve different types; a workshop that comes twice fails
        // here.
        Assert.Equal(types.Distinct(), types);
    }

    /// <summary>The last step of the work ends when the product is there.</summary>
    [Theory]
    [InlineData("Bakery", "Work", "work_out_2")]
    [InlineData("Butchery", "Work", "work_out")]
    [InlineData("CheeseDairy", "Work", "work_out")]
    [InlineData("Mill", "Work", "sack")]
    [InlineData("OilMill", "Work", "oil_appear")]
    [InlineData("BurgerShop", "Grill", "idle_in")]
    [InlineData("PigBarn", "Front", "work_out")]
    [InlineData("PigBarn", "Pig", "sleep_in")]
    [InlineData("WheatField", "Line_1/Plant_3", "mow_2")]
    [InlineData("TomatoField", "Line_1/Plant_3", "mow_2")]
    public void Work_ends_with_its_product(string type, string figure, string step)
    {
        Open(type);
        PlaceableMetaObject thing = Working;
        RuntimeMetaFactoryProductionLineState line = Lines(thing)![0];
        // Stops within the last tenth of a second of the work. The closing step must then be the
        // current one, with no more than .2 s of its own left.
        Until(() => line.IsProducing && line.ProductionTimer >= line.ProductionTime - .1f);
        FigureEntry last = thing.Node.Find(figure)!.Get<FigureView>()!.Player.Current!;
        Assert.Equal(step, last.Name);
        Assert.InRange(last.Duration - last.Time, 0, .2f);
    }

    [Fact]
    public void A_mill_without_work_takes_in_its_wheat()
    {
        Open("Mill");
        // A mill that is finished but not joined to the main road serves as the one without work.
        PlaceableMetaObject mill = Town.BuildManager.IdToPlacedObject.Values.First(
            static thing => thing.ObjectState is { IsBuildingComplete: true, IsConnectedToMainRoad: false });
        var state = (RuntimeMetaPlacedFactoryState)mill.ObjectState!;
        FigurePlayer wings = mill.Node.Find("Work")!.Get<FigureView>()!.Player;
        // No frame passes between the change and the check: wheat that is put in must start its
        // step at once, and wheat that is taken out must start none.
        state.Put("Wheat", 1);
        Assert.Equal("wheat", wings.Current!.Name);
        Until(() => wings.Current.Name == "idle");
        state.InputInternalStorages["Wheat"].Take("Wheat", 1);
        Assert.Equal("idle", wings.Current.Name);
    }

    /// <summary>Much while the cheese is pressed, and a little while it is taken out.</summary>
    [Fact]
    public void Smoke_rises_over_a_dairy_at_work()
    {
        Open("CheeseDairy");
        Node dairy = Working.Node;
        FigurePlayer press = dairy.Find("Work")!.Get<FigureView>()!.Player;
        // The steps are awaited in the order of the work. If the press is already further on, the
        // first wait runs into the next round.
        foreach ((string step, bool big, bool small) in new[] { ("work_in", false, false), ("work", true, false), ("work_out", false, true), ("idle", false, false) })
        {
            Until(() => press.Current!.Name == step);
            // The step stands on both sides only so that a failure names it.
            Assert.Equal((step, big, small), (step, IsSmoking("BigSmoke"), IsSmoking("SmallSmoke")));
        }

        bool IsSmoking(string name) => dairy.Find(name)!.Get<ParticleSystem>()!.IsEmitting;
    }

    /// <summary>One picture follows the other, each for the same share of the time. A bakery has one line, and nothing is seen of others.</summary>
    [Theory]
    [InlineData("Bakery", .2f, "coin_pile_1")]
    [InlineData("Bakery", .6f, "coin_pile_2")]
    [InlineData("WheatField", .9f, "coin_pile_3 coin_pile_3 coin_pile_3")]
    public void Pictures_tell_how_far_each_line_is(string type, float moment, string pictures)
    {
        Open(type);
        PlaceableMetaObject thing = Working;
        RuntimeMetaFactoryProductionLineState line = Lines(thing)![0];
        // Only the first line is waited for, yet the pictures of all are compared, so the three
        // lines of the field must be equally far. The moments fit three pictures of a third each:
        // .2 is in the first third, .6 in the second, .9 in the last.
        Until(() => line.ProductionProgress > moment);
        // A view without a picture would still add a space to the joined text, so the bakery
        // passes only if a single view is found.
        Assert.Equal(pictures, string.Join(' ', thing.Node.GetAllBelow<MetaFactoryProductionLineView>()
            .Select(static heap => heap.BaseProgressAnimationSpriteRenderer!.Sprite?.Name)));
    }

    /// <summary>Each heap stands for its share of the room, and the first one for the first piece.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    [InlineData(3, 2)]
    public void Heaps_grow_with_a_store(int stored, int heaps)
    {
        Open("Bakery");
        PlaceableMetaObject thing = Working;
        var bakery = (RuntimeMetaPlacedFactoryState)thing.ObjectState!;
        RuntimeMetaProductionInternalStorage flour = bakery.InputInternalStorages["Flour"];
        // The expected heaps hold for this capacity only. They agree with stored * 2 / 3 rounded
        // up: 1 gives .67 and so 1, 2 gives 1.33 and so 2, 3 gives 2.
        Assert.Equal(3, flour.MaxAmount);
        // Emptied first, so that afterwards the store holds exactly the wanted amount. Both calls
        // are skipped for an amount of zero.
        if (flour.ResourceAmount > 0) flour.Take("Flour", flour.ResourceAmount);
        if (stored > 0) flour.Put("Flour", stored);
        Assert.Equal(heaps, thing.Node.GetAllBelow<MetaFactoryView>()[0].InputStorageMetaViews.Count(static heap => heap.Active));
    }

    [Fact]
    public void A_site_becomes_a_house_under_the_dust()
    {
        Open("House_0");
        PlaceableMetaObject house = Town.BuildManager.IdToPlacedObject.Values.First(static thing => !thing.ObjectState!.IsBuildingComplete);
        MetaBuilderAnimation[] builders = [.. Scenes.FindAll<MetaBuilderAnimation>()];
        // Four different directions, so no two of the first four builders may face the same way.
        Assert.Equal(4, builders.Select(static builder => builder.CurDirection).Distinct().Count());
        Assert.DoesNotContain(builders, builder => Town.Grid.CheckCellBuildingsOverlap(builder.CurCoords));
        Assert.Equal((true, false), Looks());

        // The player moves the site, and its builders with it.
        Assert.True(Town.BuildManager.StartModifyingBuilding(house.ObjectState!));
        // While the site is being moved it has no builders. Those that come after placing must be
        // new objects, which the comparison with the first ones checks below.
        Assert.Empty(Scenes.FindAll<MetaBuilderAnimation>());
        Town.BuildManager.TryPlaceSelectedObject(house.GridCoords - new GridCoords(0, 2));
        Town.BuildManager.TryFinishPlacing(saveChanges: true);
        Game.Step();
        Assert.Equal(4, Scenes.FindAll<MetaBuilderAnimation>().Count);
        Assert.All(Scenes.FindAll<MetaBuilderAnimation>(), builder => Assert.DoesNotContain(builder, builders));

        Model.TrySoftSkipBuilding(house.Id);
        Game.Step(2);
        Assert.Empty(Scenes.FindAll<MetaBuilderAnimation>());
        // The site still looks unfinished when the dust has already risen. The look changes while
        // dust is out, and only later is all of it back.
        Assert.Equal((true, false), Looks());
        Assert.False(IsAllDustBack());
        Until(() => Looks() == (false, true));
        Assert.False(IsAllDustBack());
        Until(IsAllDustBack);

        (bool, bool) Looks() => (house.Node.Find("Unfinished")!.ActiveInTree, house.Node.Find("Whole")!.ActiveInTree);
    }

    /// <summary>Others need the dust.</summary>
    [Fact]
    public void Dust_comes_back_from_a_house_that_is_put_away()
    {
        Open("House_0");
        PlaceableMetaObject house = Town.BuildManager.IdToPlacedObject.Values.First(static thing => !thing.ObjectState!.IsBuildingComplete);
        Model.TrySoftSkipBuilding(house.Id);
        // Thirty frames in, the dust is still out. The house is destroyed in the middle of it, and
        // the pool must get the dust back all the same.
        Game.Step(30);
        Assert.False(IsAllDustBack());
        house.Node.Destroy();
        Game.Step(2);
        Assert.True(IsAllDustBack());
    }

    /// <summary>
    /// Asks whether the pool could hand out six at once. The tests need this to be false while even
    /// one is in use.
    /// </summary>
    private static bool IsAllDustBack() => Town.MetaBuildingAnimationControllerPool.CanGetMetaBuildingAnimationControllers(6);

    /// <summary>
    /// Null for whatever is not a factory, which makes the pattern in Working fail quietly. For a
    /// building that Working returned, the result is not null.
    /// </summary>
    private static IReadOnlyList<RuntimeMetaFactoryProductionLineState>? Lines(PlaceableMetaObject thing) =>
        (thing.ObjectState as RuntimeMetaPlacedFactoryState)?.ProductionLineStates;

    private static void AssertAlike(Node watched, Node late, string when)
    {
        List<FigureView> before = watched.GetAllBelow<FigureView>(), now = late.GetAllBelow<FigureView>();
        // Compared first, because Zip stops at the shorter list and would hide a missing figure.
        Assert.Equal(before.Count, now.Count);
        foreach ((FigureView one, FigureView other) in before.Zip(now))
        {
            string what = $"{one.Node.Parent!.Name}/{one.Node.Name} of {when}";
            FigureEntry a = one.Player.Current!, b = other.Player.Current!;
            if (one.Node.Name == "GoodsSlot")
            {
                // Nobody knows when a crate has come or gone.
                Assert.Equal(a.Name is "appear" or "idle", b.Name is "appear" or "idle");
                continue;
            }
            Assert.True(a.Name == b.Name, $"{what}: {a.Name} at {a.Time}, but {b.Name} at {b.Time}");
            // Time is compared around the loop: with a duration of 2, the times 1.99 and .01
            // differ by 1.98, which leaves only .02 the other way round. The lower bound of .01
            // keeps a step without duration from dividing by zero; such a step passes.
            float difference = Math.Abs(a.Time - b.Time) % Math.Max(a.Duration, .01f);
            Assert.True(Math.Min(difference, a.Duration - difference) < .05f, $"{what}: {a.Name} at {a.Time}, but at {b.Time}");
            Assert.True(Vector3.Distance(one.Node.LocalPosition, other.Node.LocalPosition) < 5, what);
            Assert.Equal(one.Player.IsMirrored, other.Player.IsMirrored);
        }
    }

    /// <summary>
    /// Turns pages from wherever Number stands until a building of the type is in the town, so the
    /// type must be one that the pages reach. Number is raised after each opening and thus already
    /// points to the next page on return. An empty town counts as a miss.
    /// </summary>
    private void Open(string type)
    {
        do
        {
            GalleryPage.Open("Buildings");
            Game.Step(2);
            BuildingShow.Number++;
        }
        while (Town.BuildManager.IdToPlacedObject.Values.All(thing => thing.ObjectState!.Type != type));
    }

    /// <summary>
    /// Lets up to 6000 frames pass, and none if the condition already holds. The condition is asked
    /// once more at the end, so it must give the same answer twice in the same frame.
    /// </summary>
    private void Until(Func<bool> condition)
    {
        for (int frame = 0; frame < 6000 && !condition(); frame++) Game.Step();
        Assert.True(condition());
    }
}
