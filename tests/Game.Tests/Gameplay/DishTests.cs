/*
 * Checks DishHelper: which two dishes may be joined, what a joined dish is called, and whether a
 * dish fits a table entry. Dishes are written as text, with the base first and the additives after
 * a plus; Dish turns such text into a dish and Text turns it back. The helper belongs to the
 * level, so Open and Step come before it is used.
 */
namespace Tillory.Tests.Gameplay;

/// <summary>Which foods go together, and how customers call what comes of it.</summary>
public sealed class DishTests : KitchenTest
{
    /// <summary>
    /// Which dish is held first does not matter, and additives end up in a fixed order: tomato then
    /// cheese still gives bread+cheese+tomato. Bread with tomato has no name but is allowed, since
    /// cheese can make it a sandwich. A second cheese, a second bread and raw bread are refused.
    /// </summary>
    [Theory]
    [InlineData("bread", "cheese", "bread+cheese", "toast")]
    [InlineData("cheese", "bread", "bread+cheese", "toast")]
    [InlineData("bread", "tomato", "bread+tomato", "")]
    [InlineData("bread+tomato", "cheese", "bread+cheese+tomato", "sandwich")]
    [InlineData("bread+cheese", "cheese", "", "")]
    [InlineData("bread+cheese", "bread+tomato", "", "")]
    [InlineData("raw bread", "cheese", "", "")]
    [InlineData("tea", "cheese", "", "")]
    [InlineData("bread", "tea", "", "")]
    [InlineData("bread", "", "", "")]
    public void Foods_are_joined_as_long_as_somebody_may_order_what_comes_of_it(string a, string b, string result, string name)
    {
        Open();
        Step();
        DishHelper dishes = Level.DishHelper;
        Assert.Equal(result.Length > 0, dishes.CanCombine(Dish(a), Dish(b)));
        dishes.TryCombine(Dish(a), Dish(b), out Dish? joined);
        Assert.Equal((result, name), (Text(joined), joined == null ? "" : dishes.GetAliasNameFromDish(joined)));
        // A name has to lead back to the same dish; an unnamed one has nothing to look up.
        if (name.Length > 0) Assert.Equal(result, Text(dishes.GetDishFromAliasOrFoodName(name)));
    }

    [Theory]
    [InlineData(AdditiveAddConditionType.OtherAdditivePresent, "bread", false)]
    [InlineData(AdditiveAddConditionType.OtherAdditivePresent, "bread+tomato", true)]
    [InlineData(AdditiveAddConditionType.OtherAdditiveNotPresent, "bread", true)]
    [InlineData(AdditiveAddConditionType.OtherAdditiveNotPresent, "bread+tomato", false)]
    public void A_food_may_want_another_first(AdditiveAddConditionType type, string dish, bool fits)
    {
        Open();
        Step();
        var cheese = new AdditiveInfo { Name = "cheese", AddConditions = [new AdditiveAddCondition { Type = type, DependentFoodName = "tomato" }] };
        // A helper of its own, in which cheese is the only additive of bread, so that the
        // condition on tomato alone decides the outcome.
        var dishes = new DishHelper(new FarmDishesInfo { DishInfos = [new DishInfo { BaseFood = "bread", Additives = [cheese] }] }, Level.CurLevelInfoProvider);
        Assert.Equal(fits, dishes.CanCombine(Dish(dish), Dish("cheese")));
    }

    /// <summary>
    /// The tables of pictures name a dish by its foods and their levels. What the player does not have yet counts as new when it is only to be shown.
    /// </summary>
    [Theory]
    [InlineData("bread+cheese", 0, 0, false, true)]
    [InlineData("bread+cheese", 0, 1, false, false)]
    [InlineData("bread", 0, 0, false, false)]
    [InlineData("bread+honey", 0, 0, false, false)]
    [InlineData("bread+honey", 0, 0, true, true)]
    public void A_dish_is_known_by_its_foods_and_their_levels(string dish, int breadLevel, int toppingLevel, bool ignoreFoodLock, bool matches)
    {
        Open();
        Step();
        // For plain bread this asks for cheese, which makes that row the case of a missing
        // topping.
        string topping = dish.Contains("honey", StringComparison.Ordinal) ? "honey" : "cheese";
        // Both levels must agree with the dish: cheese at level 0 fits, the same cheese asked for
        // at level 1 does not. Honey, which the player lacks, fits level 0 only when the lock is
        // ignored.
        Assert.Equal(matches, Level.DishHelper.DishMatches(
            new FoodLevelPair { FoodName = "bread", Level = breadLevel },
            [new FoodLevelPair { FoodName = topping, Level = toppingLevel }], Dish(dish), ignoreFoodLock));
    }
}
