/*
 * Tells hands apart; None is 2, so an unset value is Left.
 */
namespace Tillory.Behaviour.Gameplay;

public enum FarmerHandType
{
    Left = 0,
    Right = 1,
    None = 2,
}
