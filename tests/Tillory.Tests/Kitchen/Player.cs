namespace Tillory.Tests;

/// <summary>Serves whoever has waited longest, one dish after the other.</summary>
internal sealed class Player(LevelGame game)
{
    private static IEnumerable<BaseCookingPlace> Machines => Scenes.FindAll<BaseCookingPlace>();

    private Farmer Farmer => game.Level.Farmer;

    /// <summary>Plays until something is the case.</summary>
    public void Until(Func<bool> condition) => game.Until(() =>
    {
        if (condition()) return true;
        if (Farmer.CurState == Farmer.State.Idle && FindStation() is { } station) game.Tap(station);
        return false;
    });

    public void UntilServed(int dishes) => Until(() => game.Level.FarmManager.TotalDishesServed >= dishes);

    public void UntilTheEnd() => Until(() => game.Result != null);

    private BaseFarmerPOI? FindStation()
    {
        TimedOrder[] orders = [.. game.Level.VisitorsManager.ActiveOrders.OrderBy(static order => order.Timer)];
        foreach (TimedOrder order in orders)
            if (IsInHand(order.FoodName)) return Scenes.FindAll<VisitorPOI>().First(seat => seat.VisitorPlace.Visitor == order.Visitor);
        return orders.Select(order => FindMaker(order.FoodName)).FirstOrDefault(static station => station != null);
    }

    private bool IsInHand(string food) => Farmer.LeftHand.Dish?.BaseFoodName == food || Farmer.RightHand.Dish?.BaseFoodName == food;

    /// <summary>Where to go next for a food; null while there is only to wait.</summary>
    private BaseCookingPlace? FindMaker(string food)
    {
        BaseCookingPlace machine = Machines.First(machine => machine switch
        {
            ProducingCookingPlace producing => producing.CurFoodName == food,
            CookingPlace cooking => cooking.FilterFoods.Contains(food),
            _ => false,
        });
        if (machine.CanTakeDish) return machine;
        if (!machine.CanStartCooking) return null;
        string ingredient = game.Level.CurLevelInfoProvider.GetFoodInfo(food)!.CookingItem;
        return ingredient.Length == 0 || IsInHand(ingredient) ? machine : FindMaker(ingredient);
    }
}
