namespace Tillory.Common.Dishes;

/// <summary>A farm's recipes. Every dish that they lead to needs an <see cref="AliasInfo"/> in the farm's config, or nobody can order it.</summary>
public sealed class FarmDishesInfo : Record
{
    [FarmName] public string FarmName { get; set; } = "";
    public List<DishInfo> DishInfos { get; set; } = [];
}
