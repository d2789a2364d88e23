/*
 * Turns the filling and emptying of two places into poses of one figure, through three
 * subscriptions made at initialization and without stored state.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>Two socks hang at the figure of a machine until somebody takes them, the first one first.</summary>
public sealed class SummitFarmSocksMachineFoodPlacePatch : BaseFarmComponent
{
    public required FoodPlace FirstFoodPlace { get; init; }
    public required FoodPlace SecondFoodPlace { get; init; }
    public required FigureView Animation { get; init; }
    [AnimationName(nameof(Animation))] public required string BothPlacesAnim { get; init; }
    [AnimationName(nameof(Animation))] public required string OnePlacesAnim { get; init; }
    [AnimationName(nameof(Animation))] public required string FreeAnim { get; init; }

    protected override void InitInternal(Level level)
    {
        // No handler looks at the other place, so the poses match what hangs there only when the
        // first is emptied before the second.
        Listen(FirstFoodPlace.OnDishPlaced, _ => Animation.Player.Play(BothPlacesAnim));
        Listen(FirstFoodPlace.OnPlaceFreed, () => Animation.Player.Play(OnePlacesAnim));
        Listen(SecondFoodPlace.OnPlaceFreed, () => Animation.Player.Play(FreeAnim));
    }
}
