namespace Tillory.Behaviour.Gameplay;

/// <summary>A machine for one dish. It lies in sight from its beginning on.</summary>
public abstract class BaseSingleCookingPlace : BaseCookingPlace
{
    public required FoodPlace FoodPlace { get; init; }

    public override bool CanStartCooking => base.CanStartCooking && FoodPlace.IsOpen;

    public override Dish? Peek() =>
        FoodPlace.HasFood && FoodCooking.CurCookingStage is CookingStage.Ready or CookingStage.Overcooking or CookingStage.Perished ? FoodPlace.CurFood : null;

    public override Dish? TakeDish()
    {
        if (Peek() == null) return null;
        FoodCooking.ResetState();
        return FoodPlace.TakeFood();
    }

    public override void OnCookingStageChanged(CookingStage stage)
    {
        if (FoodPlace.CurFood is not { } dish) return;
        if (stage is CookingStage.Ready or CookingStage.Overcooking)
        {
            FoodPlace.ReplaceFood(dish.At(FoodStage.Ready));
            EventManager.Fire(new SingleCookingPlaceFoodReady(dish.BaseFoodName));
        }
        else if (stage == CookingStage.Perished) FoodPlace.ReplaceFood(dish.At(FoodStage.Overcooked));
    }

    protected override void StartCookingDish(Dish dish)
    {
        FoodPlace.TryPlaceDish(dish);
        FoodCooking.StartCooking(dish.BaseFoodName, dish.BaseFoodStage == FoodStage.Overcooked);
    }

    protected override void ClearPerished()
    {
        base.ClearPerished();
        FoodPlace.TakeFood();
    }
}
