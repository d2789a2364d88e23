/*
 * Searches in list order, so Peek shows the dish that TakeFood would hand out next.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>Several places of one machine, used in their order.</summary>
public static class FoodPlaces
{
    public static bool HasFood(this List<FoodPlace> places) => places.Exists(static place => place.HasFood);

    public static bool HasOpen(this List<FoodPlace> places) => places.Exists(static place => place.IsOpen);

    public static Dish? Peek(this List<FoodPlace> places) => places.Find(static place => place.HasFood)?.CurFood;

    public static Dish? TakeFood(this List<FoodPlace> places) => places.Find(static place => place.HasFood)?.TakeFood();

    public static void Fill(this List<FoodPlace> places, Dish dish)
    {
        // Full or switched-off places refuse; the others all get the same Dish object. Of a full,
        // a switched-off and an open place only the third changes.
        foreach (FoodPlace place in places) place.TryPlaceDish(dish);
    }
}
