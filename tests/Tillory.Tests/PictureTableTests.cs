using Tillory.Common.SpriteSetups;

namespace Tillory.Tests;

/// <summary>The built content has a picture for everything that the game asks for by name.</summary>
public sealed class PictureTableTests : IDisposable
{
    private readonly string _data = Directory.CreateTempSubdirectory("tillory").FullName;
    private readonly List<string> _errors = [];
    private readonly Headless _game;

    public PictureTableTests()
    {
        AppPaths.Data = _data;
        AppPaths.Content = JourneyTests.ContentFolder();
        ProjectContextResolver.Register<FarmContext>();
        _game = new Headless(AppPaths.Content) { WaitsForDisk = true };
        EngineConsole.Written += Note;
    }

    public void Dispose()
    {
        EngineConsole.Written -= Note;
        _game.Dispose();
        Directory.Delete(_data, true);
    }

    [Fact]
    public void Every_shared_picture_is_there()
    {
        Assets.LoadBundle("sharedspritesetup");
        SharedSpriteSetup table = Assets.Find<SharedSpriteSetup>("sharedspritesetup/SharedSpriteSetup")!;
        Assert.All(Enum.GetValues<SharedSpriteType>().Where(static type => type != SharedSpriteType.None), type => Assert.NotNull(table.GetSharedSprite(type)));
    }

    /// <summary>An image without a picture shows nothing, whatever its colour is.</summary>
    [Fact]
    public void What_has_a_colour_and_no_picture_is_a_veil()
    {
        IEnumerable<Image> images = PlayedGame.Templates.SelectMany(static template => template.Model.GetAllBelow<Image>(true));
        Assert.Empty(images.Where(static image => image.Sprite == null && image.Color != Color.White && image.Color.A > 0)
            .Select(static image => $"{image.Node.Parent?.Name}/{image.Node.Name}"));
    }

    /// <summary>However good the kitchen is.</summary>
    [Theory]
    [InlineData("America")]
    [InlineData("Sunny")]
    public void Every_food_and_dish_has_its_pictures(string farmName)
    {
        FarmController farm = FarmContext.OpenSavedGame().FarmController;
        string bundle = "kitchen_" + farmName.ToLowerInvariant();
        Assets.LoadBundle(bundle);
        FarmSpriteSetup table = Assets.Find<FarmSpriteSetup>(bundle + "/FoodSprites")!;

        foreach (FoodInfo food in farm.GetFoodInfos(farmName)!)
        {
            UpgradeInfo upgrade = farm.GetUpgradeInfo(farmName, food.Upgrade.Length > 0 ? food.Upgrade : food.Name)!;
            for (int level = 0; level < Math.Max(1, upgrade.Levels.Count); level++) Check(food.Name, [table.GetFoodSprites(food.Name, new Kitchen(level))]);
        }
        foreach (AliasInfo dish in farm.GetAliasInfos(farmName)!)
        {
            var made = new Dish(dish.BaseFood, FoodStage.Ready, dish.Additives);
            IReadOnlyList<FoodLevelSprites> parts = table.GetAssembledDishSprites(made)?.GetFoods(made, static _ => 0) ?? [];
            Check(dish.Name, parts);
            if (parts.Count <= dish.Additives.Count) _errors.Add($"{dish.Name} lacks a part");
        }
        Assert.Empty(_errors);
    }

    private void Check(string name, IReadOnlyList<FoodLevelSprites?> parts)
    {
        if (parts.Any(static part => part is not { Ready.IsValid: true, Order.IsValid: true })) _errors.Add($"{name} cannot be seen");
    }

    private void Note(ConsoleRecord record)
    {
        if (record.Kind != ConsoleKind.Log) _errors.Add(record.Text);
    }

    private sealed class Kitchen(int level) : ICurLevelInfoProvider
    {
        public int GetCurUpgradeLevel(string upgradeName) => level;

        public int GetCurFoodLevel(string foodName) => level;

        public IReadOnlyList<AliasInfo> GetAliasInfos() => [];

        public bool IsAlias(string name) => false;
    }
}
