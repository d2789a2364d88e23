namespace Tillory.Common.Dishes;

/// <summary>What can be put on a food.</summary>
public sealed class DishInfo
{
    public string DishName { get; set; } = "";
    [FarmFoodName] public string BaseFood { get; set; } = "";

    /// <summary>Their conditions that name no base food are given this one.</summary>
    public List<AdditiveInfo> Additives
    {
        get;
        set
        {
            field = value;
            foreach (AdditiveAddCondition condition in value.SelectMany(static additive => additive.AddConditions))
                if (condition is { Type: AdditiveAddConditionType.BaseFoodNameEquals, DependentFoodName: "" }) condition.DependentFoodName = BaseFood;
        }
    } = [];

    public DishInfo Clone() => new() { DishName = DishName, BaseFood = BaseFood, Additives = Additives.ConvertAll(static additive => additive.Clone()) };
}
