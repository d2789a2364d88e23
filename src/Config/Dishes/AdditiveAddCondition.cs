namespace Tillory.Common.Dishes;

/// <summary>Something that must hold of a dish before an additive can be put on it.</summary>
public sealed class AdditiveAddCondition
{
    public AdditiveAddConditionType Type { get; set; } = AdditiveAddConditionType.Unknown;
    public FoodStage DependentFoodStage { get; set; } = FoodStage.Ready;
    [FarmFoodName] public string DependentFoodName { get; set; } = "";

    public bool IsFoodStageDependent => Type == AdditiveAddConditionType.BaseFoodStageEquals;

    public bool IsFoodNameDependent =>
        Type is AdditiveAddConditionType.BaseFoodNameEquals
            or AdditiveAddConditionType.OtherAdditivePresent
            or AdditiveAddConditionType.OtherAdditiveNotPresent;

    public AdditiveAddCondition Clone() => (AdditiveAddCondition)MemberwiseClone();
}
