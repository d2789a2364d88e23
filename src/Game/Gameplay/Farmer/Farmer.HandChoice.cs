namespace Tillory.Behaviour.Gameplay;

/// <summary>With two dishes in his hands the farmer thinks of the customers before he gives one away.</summary>
public sealed partial class Farmer
{
    /// <summary>What the customers want of a dish.</summary>
    /// <param name="CanBeInOrders">Somebody wants it, or what can still be made of it.</param>
    /// <param name="IsInOrders">Somebody wants just this.</param>
    /// <param name="MinWaitTimer">The patience of the most impatient of them.</param>
    private readonly record struct DishState(bool CanBeInOrders, bool IsInOrders, float MinWaitTimer)
    {
        public static readonly DishState Unwanted = new(false, false, float.MaxValue);
    }

    /// <summary>The hand whose dish he can best do without.</summary>
    public FarmerHand GetPrioritizedTrashHand()
    {
        if (LeftHand.Dish is not { } left) return RightHand;
        if (RightHand.Dish is not { } right) return LeftHand;
        int leftLevel = GetDishTrashLevel(left), rightLevel = GetDishTrashLevel(right);
        if (leftLevel < 0 || rightLevel < 0) return ChooseLower(leftLevel, rightLevel);
        DishState leftState = GetDishState(left), rightState = GetDishState(right);
        if (leftState.CanBeInOrders != rightState.CanBeInOrders) return leftState.CanBeInOrders ? RightHand : LeftHand;
        if (leftLevel != rightLevel) return ChooseLower(leftLevel, rightLevel);
        if (leftState.MinWaitTimer.IsAbout(rightState.MinWaitTimer)) return NextUseHand;
        return leftState.MinWaitTimer < rightState.MinWaitTimer ? RightHand : LeftHand;
    }

    /// <summary>The hand whose dish a machine makes the most of.</summary>
    public FarmerHand GetPrioritizedMachineHand(IIngredientUsingMachine machine)
    {
        bool canLeft = LeftHand.Dish is { } left && machine.CanUse(left), canRight = RightHand.Dish is { } right && machine.CanUse(right);
        if (!canLeft && !canRight) return NextUseHand;
        if (!canLeft || !canRight) return canLeft ? LeftHand : RightHand;
        bool isLeftWanted = GetDishState(LeftHand.Dish).CanBeInOrders, isRightWanted = GetDishState(RightHand.Dish).CanBeInOrders;
        if (!isLeftWanted && !isRightWanted) return NextUseHand;
        if (isLeftWanted != isRightWanted)
        {
            FarmerHand wanted = isLeftWanted ? LeftHand : RightHand;
            return GetDishState(machine.PredictUseResult(wanted.Dish!)).CanBeInOrders ? wanted : wanted.OppositeHand;
        }
        DishState ofLeft = GetDishState(machine.PredictUseResult(LeftHand.Dish!)), ofRight = GetDishState(machine.PredictUseResult(RightHand.Dish!));
        if (ofLeft.CanBeInOrders != ofRight.CanBeInOrders) return ofLeft.CanBeInOrders ? LeftHand : RightHand;
        if (ofLeft.IsInOrders != ofRight.IsInOrders) return ofLeft.IsInOrders ? LeftHand : RightHand;
        if (ofLeft.MinWaitTimer.IsAbout(ofRight.MinWaitTimer)) return NextUseHand;
        return ofLeft.MinWaitTimer < ofRight.MinWaitTimer ? LeftHand : RightHand;
    }

    /// <summary>The hands whose dish he may give a machine for what it has made, the better one first.</summary>
    public IEnumerable<FarmerHand> GetSwapHands(IIngredientUsingMachine machine)
    {
        bool canLeft = CanSwap(LeftHand), canRight = CanSwap(RightHand);
        if (!canLeft && !canRight) return [];
        if (!canLeft || !canRight) return [canLeft ? LeftHand : RightHand];
        FarmerHand first = GetPrioritizedMachineHand(machine);
        return [first, first.OppositeHand];
    }

    /// <summary>He keeps what a customer waits for, as long as he has another hand.</summary>
    private bool CanSwap(FarmerHand hand) =>
        hand.Dish is { } dish
        && (!hand.OppositeHand.IsEmpty || dish.BaseFoodStage == FoodStage.Raw || !CanServe(dish)
            || dish.BaseFoodStage != FoodStage.Ready || !GetDishState(dish).IsInOrders);

    private bool CanServe(Dish dish) => _level.CurLevelInfoProvider.GetFoodInfo(dish.BaseFoodName) is { CanServe: true };

    private FarmerHand ChooseLower(int leftLevel, int rightLevel)
    {
        if (leftLevel == rightLevel) return NextUseHand;
        return leftLevel < rightLevel ? LeftHand : RightHand;
    }

    /// <summary>The more work is in a dish the higher it is. What is burnt is below everything else.</summary>
    private int GetDishTrashLevel(Dish dish) => dish.BaseFoodStage switch
    {
        FoodStage.Raw => 0,
        FoodStage.Overcooked => -2,
        _ when !CanServe(dish) => 1,
        _ => 2 + GetFoodComplexityLevel(dish.BaseFoodName) + dish.Additives.Sum(additive => GetFoodComplexityLevel(additive) + 1),
    };

    /// <summary>How many machines a food has been through.</summary>
    private int GetFoodComplexityLevel(string foodName)
    {
        int level = 0;
        while (_level.CurLevelInfoProvider.GetFoodInfo(foodName) is { CookingItem.Length: > 0 } food)
        {
            foodName = food.CookingItem;
            level++;
        }
        return level;
    }

    private DishState GetDishState(Dish? dish)
    {
        DishState state = DishState.Unwanted;
        if (dish is null or { BaseFoodStage: FoodStage.Overcooked }) return state;
        string alias = _level.DishHelper.GetAliasNameFromDish(dish);
        foreach (TimedOrder order in _level.VisitorsManager.ActiveOrders)
        {
            bool isOrdered = order.FoodName == (alias.Length > 0 ? alias : dish.BaseFoodName);
            if (isOrdered || CanBecome(dish, alias, order.FoodName))
                state = new DishState(true, state.IsInOrders || isOrdered, Math.Min(state.MinWaitTimer, order.Timer));
        }
        return state;
    }

    private bool CanBecome(Dish dish, string alias, string orderedName)
    {
        BaseCurLevelInfoProvider level = _level.CurLevelInfoProvider;
        if (!level.TryGetAliasInfo(orderedName, out AliasInfo? ordered)) return alias.Length == 0 && IsIngredient(orderedName);
        if (alias.Length > 0) return level.TryGetAliasInfo(alias, out AliasInfo? own) && DishHelper.CanBecome(own, ordered);
        return ordered.BaseFood == dish.BaseFoodName || IsIngredient(ordered.BaseFood);

        bool IsIngredient(string foodName) => _level.FarmFoodChainsInfo.GetIngredients(foodName).Contains(dish.BaseFoodName);
    }
}
