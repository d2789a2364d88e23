/*
 * Picks a looped animation by the stage at each stage change and hands it to the figure's player,
 * which alone knows what is playing now.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>One animation for each stage of a machine's work. In a stage without one the figure goes on as before.</summary>
public sealed class AnimatedFoodCookingView : BaseFoodCookingView
{
    public required FigureView Animation { get; init; }
    [AnimationName(nameof(Animation))] public string IdleAnimationName { get; init; } = "";
    [AnimationName(nameof(Animation))] public string CookingAnimationName { get; init; } = "";
    [AnimationName(nameof(Animation))] public string ReadyAnimationName { get; init; } = "";
    [AnimationName(nameof(Animation))] public string OvercookingAnimationName { get; init; } = "";
    [AnimationName(nameof(Animation))] public string PerishedAnimationName { get; init; } = "";

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        string name = stage switch
        {
            CookingStage.Idle => IdleAnimationName,
            CookingStage.Cooking => CookingAnimationName,
            CookingStage.Ready => ReadyAnimationName,
            CookingStage.Overcooking => OvercookingAnimationName,
            CookingStage.Perished => PerishedAnimationName,
            _ => "",
        };
        // An empty name leaves the player alone. An animation that is already playing is not
        // started again, so two stages in a row that share a name run through as one loop without
        // a jump. While the component is inactive, a stage change plays nothing.
        if (name.Length > 0 && IsActiveAndEnabled && Animation.Player.Current?.Name != name) Animation.Player.Play(name, loop: true);
    }
}
