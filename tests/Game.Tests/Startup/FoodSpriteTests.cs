namespace Tillory.Tests.Startup;

public sealed class FoodSpriteTests : WorldTest
{
    private static readonly FoodLevelSprites[] Looks = [new(), new(), new(), new()];

    private readonly FarmSpriteSetup _table = new()
    {
        FarmName = "America",
        FoodsSprites =
        [
            new FoodSprites { FoodType = "milk", Levels = [Looks[0], Looks[1], Looks[2]] },
            new FoodSprites { FoodType = "cheese", OverrideUpgradeName = "Dairy", Levels = [Looks[0], Looks[1]] },
            new FoodSprites
            {
                FoodType = "cake",
                DependentFoodName = "milk",
                DependentLevels = [new DependentFoodLevelSprites { Levels = [Looks[0], Looks[1]] },
                    new DependentFoodLevelSprites { Levels = [Looks[2], Looks[3]] }],
            },
        ],
        DishesSprites = [ToastOf(bread: 0), ToastOf(bread: 1)],
        AssembledDishesSprites =
        [
            new AssembledDishSprites { FoodsSprites = [Layer(0, "bun"), Layer(1, "meat"), Layer(2, "leek")] },
            new AssembledDishSprites { FoodsSprites = [Layer(0, "bread"), Layer(1, "cheese", isOptional: true),
                Layer(2, "egg", isOptional: true), Layer(3, "")] },
        ],
    };

    [Theory]
    [InlineData("milk", 0, 0)]
    [InlineData("milk", 2, 2)]
    [InlineData("milk", 5, 2, "No level '5' for food 'milk' in sprite setup")]
    [InlineData("milk", -1, -1, "Food 'milk' level is less than zero")]
    [InlineData("pear", 0, -1, "Can't find FoodSprites for food 'pear'")]
    // Its look follows the dairy, which stands at level 1.
    [InlineData("cheese", 0, 1)]
    // Its look follows the milk as well.
    [InlineData("cake", 1, 2, "", 0)]
    [InlineData("cake", 2, 3, "No level '2' for food 'cake' in sprite setup", 1)]
    [InlineData("cake", 0, 1, "No dependent level '2' for food 'cake' in sprite setup", 2)]
    [InlineData("cake", 1, -1, "Dependent food 'cake' level is less than zero", -1)]
    public void A_food_looks_as_good_as_it_is(string food, int level, int look, string error = "", int milk = 0)
    {
        var kitchen = new Kitchen { ["milk"] = milk, ["Dairy"] = 1 };
        kitchen[food] = level;
        Assert.Equal(look, Array.IndexOf(Looks, _table.GetFoodSprites(food, kitchen)));
        Assert.Equal(error, string.Join(' ', Log.Records.Select(static record => record.Text)));
    }

    [Theory]
    [InlineData("bun leek meat", "012")]
    [InlineData("bun leek", "")]
    [InlineData("bun leek meat cheese", "")]
    [InlineData("bread egg", "023")]
    [InlineData("bread egg cheese", "0123")]
    [InlineData("bread egg meat", "")]
    // With nothing on it, it is a loaf and no sandwich.
    [InlineData("bread", "")]
    public void A_dish_is_drawn_food_by_food_from_back_to_front(string foods, string layers)
    {
        string[] names = foods.Split(' ');
        var dish = new Dish(names[0], FoodStage.Ready, names[1..]);
        IEnumerable<FoodLevelSprites> found = _table.GetAssembledDishSprites(dish)?.GetFoods(dish, static _ => 7) ?? [];
        Assert.Equal(layers, string.Concat(found.Select(static look => Array.IndexOf(Looks, look))));
    }

    [Fact]
    public void A_dish_with_a_look_of_its_own_is_found_by_the_levels_of_its_foods()
    {
        var kitchen = new Kitchen { ["bread"] = 1, ["ham"] = -1 };
        var dishes = new DishHelper(new FarmDishesInfo(), kitchen);
        var toast = new Dish("bread", FoodStage.Ready, ["ham"]);
        Assert.Null(_table.GetDishSprites(toast, dishes, ignoreFoodLock: false));
        Assert.Same(_table.DishesSprites[1], _table.GetDishSprites(toast, dishes, ignoreFoodLock: true));
        kitchen["ham"] = 0;
        Assert.Same(_table.DishesSprites[1], _table.GetDishSprites(toast, dishes, ignoreFoodLock: false));
        Assert.Null(_table.GetDishSprites(new Dish("bread", FoodStage.Ready, ["ham", "egg"]), dishes, ignoreFoodLock: true));
    }

    private static AssembledFoodSprites Layer(int look, string food, bool isOptional = false) =>
        new() { FoodName = food, IsOptional = isOptional, LevelsSprites = [Looks[look]] };

    private static FarmDishSprites ToastOf(int bread) => new()
    {
        BaseFoodPair = new FoodLevelPair { FoodName = "bread", Level = bread },
        AdditivesPairs = [new FoodLevelPair { FoodName = "ham" }],
        LayeredSprites = Looks[bread],
    };

    /// <summary>Levels by the names of foods and upgrades.</summary>
    private sealed class Kitchen : Dictionary<string, int>, ICurLevelInfoProvider
    {
        public int GetCurUpgradeLevel(string upgradeName) => this[upgradeName];

        public int GetCurFoodLevel(string foodName) => this[foodName];

        public IReadOnlyList<AliasInfo> GetAliasInfos() => [];

        public bool IsAlias(string name) => false;
    }
}
