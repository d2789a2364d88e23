namespace Tillory.Common.Dish;

public enum FoodStage
{
    Unknown = -1,
    Raw = 0,
    Ready = 1,

    /// <summary>Burnt.</summary>
    Overcooked = 2,
}
