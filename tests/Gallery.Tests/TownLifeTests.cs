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

    [Fact]
    public void Guests_sit_in_the_cafe_until_they_go_home()
    {
        GalleryPage.Open("Town");
        Game.Step(2);
        MetaCommonComponents town = Scenes.FindAll<MetaCommonComponents>()[0];
        MetaController.MetaGameplaySpeed = 10;
        var cafe = (RuntimeMetaPlacedFactoryState)town.Grid.PlacedStates["BurgerShop"];
        Until(() => Feed(cafe).CafeLogic!.PlaceStates.Any(static id => id != RuntimeMetaProviderCafeLogic.EmptyPlaceId));
        int place = cafe.CafeLogic!.PlaceStates.TakeWhile(static id => id == RuntimeMetaProviderCafeLogic.EmptyPlaceId).Count();
        MetaActiveCharacterView guest = town.BuildManager.FindActiveCharacter(cafe.CafeLogic.PlaceStates[place])!;
        Assert.Equal((town.BuildManager.IdToPlacedObject["BurgerShop"].Node.Find($"Seat_{place + 1}"), default), (guest.Node.Parent, guest.Node.LocalPosition));

        // Somebody else opens the town meanwhile.
        guest.Node.SetParent(town.NpcParent);
        town.MetaCharacterPool.OnMetaActiveCharacterViewCreated.Fire(guest);
        Assert.Equal($"Seat_{place + 1}", guest.Node.Parent!.Name);
        Game.Step();
        Assert.Equal("eat", guest.MovementController.Figure.Player.Current!.Name);
        Until(() => guest.CharacterState is not { IsBeingInCafe: true });
        Assert.Equal(town.NpcParent, guest.Node.Parent);
    }

    /// <summary>There are four couriers and eight neighbours.</summary>
    [Fact]
    public void Nobody_sets_out_behind_their_own_copy()
    {
        GalleryPage.Open("Town");
        Game.Step(2);
        MetaCommonComponents town = Scenes.FindAll<MetaCommonComponents>()[0];
        MetaController.MetaGameplaySpeed = 10;
        int[] together = new int[2];
        List<string> copies = [];
        town.MetaCharacterPool.OnMetaActiveCharacterViewCreated.Subscribe(this, newcomer =>
        {
            RuntimeMetaActiveCharacterState state = newcomer.CharacterState!;
            MetaActiveCharacterView[] others = [.. Scenes.FindAll<MetaActiveCharacterView>().Where(other => other != newcomer
                && other.CharacterState is { } at && at.IsDelivering == state.IsDelivering && at.DestinationId == state.DestinationId)];
            if (others.Length == 0 || others.Length >= (state.IsDelivering ? 4 : 8)) return;
            together[state.IsDelivering ? 0 : 1]++;
            if (others.Any(other => other.Node.Name == newcomer.Node.Name)) copies.Add(newcomer.Node.Name);
        });
        Until(() => together.Min() > 20);
        Assert.Empty(copies);
    }

    /// <summary>Nobody has to wait for a burger.</summary>
    private static RuntimeMetaPlacedFactoryState Feed(RuntimeMetaPlacedFactoryState cafe)
    {
        foreach ((string goods, RuntimeMetaProductionInternalStorage storage) in cafe.InputInternalStorages)
            if (storage.CanPut(goods, 1)) cafe.Put(goods, 1);
        return cafe;
    }

    private void Until(Func<bool> condition)
    {
        for (int frame = 0; frame < 6000 && !condition(); frame++) Game.Step();
        Assert.True(condition());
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
