namespace Tillory.Common.Dishes;

/// <summary>A food that can be put on a dish.</summary>
public sealed class AdditiveInfo
{
    [FarmFoodName] public string Name { get; set; } = "";

    /// <summary>All must hold. Unless an author says otherwise, the dish is ready and has none of this yet.</summary>
    public List<AdditiveAddCondition> AddConditions { get; set; } =
    [
        new() { Type = AdditiveAddConditionType.BaseFoodNameEquals },
        new() { Type = AdditiveAddConditionType.BaseFoodStageEquals },
        new() { Type = AdditiveAddConditionType.ThisAdditiveNotPresent },
    ];

    public AdditiveInfo Clone() => new() { Name = Name, AddConditions = AddConditions.ConvertAll(static condition => condition.Clone()) };
}
