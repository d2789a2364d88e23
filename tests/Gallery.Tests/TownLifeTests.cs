using Tillory.Common.Meta;
using Tillory.Common.SpriteSetups;
using Tillory.Core.Controller;
using Tillory.Core.State;

namespace Tillory.Gallery.Tests;

/// <summary>Those who belong to the town and make nothing.</summary>
public sealed class TownLifeTests : GalleryTest
{
    /// <summary>She has other chores when more of her house is repaired.</summary>
    [Theory]
    [InlineData("", "sit sweep")]
    [InlineData("Walls", "sweep water")]
    [InlineData("Walls Roof", "knit sweep water")]
    public void The_old_lady_goes_from_chore_to_chore(string repaired, string chores)
    {
        MetaCommonComponents town = OpenTown(repaired);
        FigureView lady = town.BuildManager.IdToPlacedObject["MainHouse"].Node.Find("Grandma/Figure")!.Get<FigureView>()!;
        MetaController.MetaGameplaySpeed = 10;
        var seen = new SortedSet<string>();
        for (int i = 0; i < 1200; i++)
        {
            Game.Step();
            seen.Add(lady.Player.Current!.Name);
        }
        Assert.Contains("walk", seen);
        seen.Remove("walk");
        Assert.Equal(chores, string.Join(' ', seen));
    }

    [Fact]
    public void Cars_drive_by_from_the_first_moment_and_come_again()
    {
        MetaCommonComponents town = OpenTown("");
        Assert.InRange(Scenes.FindAll<MetaHighwayCar>().Count, 3, town.MetaController.HighwayCarMaxCount);
        MetaController.MetaGameplaySpeed = 20;
        var seen = new HashSet<MetaHighwayCar>();
        for (int i = 0; i < 1200; i++)
        {
            Game.Step();
            seen.UnionWith(Scenes.FindAll<MetaHighwayCar>());
        }
        Assert.Equal(town.MetaController.HighwayCarMaxCount, seen.Count);
        Assert.NotEmpty(Scenes.FindAll<MetaHighwayCar>());
    }

    private MetaCommonComponents OpenTown(string repairedHouse)
    {
        GalleryPage.Open("Figures");
        Game.Step();
        foreach (Node node in Scenes.Active.Objects.ToArray()) node.Destroy();
        var town = Assets.LoadBundle("gallery_scenes")!.Load<Template>("TownStage")!.Create().Get<MetaCommonComponents>()!;
        var templates = Assets.LoadBundle("metaprefabssetup")!.Load<MetaTemplatesSetup>("MetaPrefabsSetup")!;
        town.Node.Add(new NewTown { Town = town, Templates = templates, Repaired = repairedHouse });
        Game.Step(2);
        return town;
    }

    private sealed class NewTown : GalleryTown
    {
        public required string Repaired { get; init; }

        protected override void Prepare(GameState state)
        {
            foreach (string step in Repaired.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Model.SetRestorationObjectStepUnlockShown("MainHouse", step);
        }
    }
}
