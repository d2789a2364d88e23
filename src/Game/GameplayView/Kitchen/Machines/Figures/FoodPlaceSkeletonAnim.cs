namespace Tillory.Behaviour.Gameplay;

/// <summary>A dish that is a figure: it comes, stays alive while it lies there, and is gone when somebody takes it.</summary>
public sealed class FoodPlaceSkeletonAnim : BaseFarmComponent
{
    public required FoodPlace FoodPlace { get; init; }
    public required FigureView Animation { get; init; }
    [SkinName(nameof(Animation))] public string Skin { get; init; } = "";
    [AnimationName(nameof(Animation))] public required string IdleAnimation { get; init; }
    [AnimationName(nameof(Animation))] public string AppearAnimation { get; init; } = "";

    /// <summary>Of the place while nothing lies there. Without one nothing is seen then.</summary>
    [AnimationName(nameof(Animation))] public string EmptyAnimation { get; init; } = "";

    protected override void InitInternal(Level level)
    {
        Listen(FoodPlace.OnDishPlaced, _ => ShowDish());
        Listen(FoodPlace.OnPlaceFreed, ShowEmpty);
        if (Skin.Length > 0) Animation.Player.Skin = Skin;
        if (FoodPlace.IsFree) ShowEmpty();
        else ShowDish();
    }

    private void ShowEmpty()
    {
        if (EmptyAnimation.Length > 0)
        {
            Animation.Player.Play(EmptyAnimation, loop: true);
            return;
        }
        Animation.Player.Clear();
        Animation.Node.Active = false;
    }

    private void ShowDish()
    {
        Animation.Node.Active = true;
        if (AppearAnimation.Length == 0)
        {
            Animation.Player.Play(IdleAnimation, loop: true);
            return;
        }
        Animation.Player.Play(AppearAnimation);
        Animation.Player.Queue(IdleAnimation, loop: true);
    }
}
