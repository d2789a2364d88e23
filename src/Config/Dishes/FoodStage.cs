/*
 * Says how cooked a food is; an unset field is Raw, not Unknown.
 */
namespace Tillory.Common.Dishes;

public enum FoodStage
{
    Unknown = -1,
    Raw = 0,
    Ready = 1,

    /// <summary>Burnt.</summary>
    Overcooked = 2,
}
