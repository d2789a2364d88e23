using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets each dish that was served fly to the count in the bar.</summary>
public sealed class VisitorDishesGainAnim : GameComponent
{
    private const float FlySpeed = 2230, JumpHeight = 100, DishDelayStep = .1f;

    /// <summary>As many as can fly at once: one for each dish of an order.</summary>
    [NotNullOrEmptyCollection] public List<Node> DishIcons { get; init; } = [];

    /// <param name="place">In the order. Dishes that were served together do not fly as one.</param>
    public void PlayDishGainAnim(int place, Vector3 start, FarmCounterIcon counter)
    {
        if (Attendance.IsUnattended) return;   // nobody sees it, and guests may come and go faster than dishes fly
        if (DishIcons.Find(static dish => !dish.Active) is not { } icon)
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "VisitorDishesGainAnim.GetFreeDishIcon: no free dish icons");
            return;
        }
        var end = new Vector2(counter.Node.Position.X, counter.Node.Position.Y);
        icon.Active = true;
        icon.Position = start with { Z = icon.Position.Z };
        icon.JumpTo(end, JumpHeight, Vector2.Distance(end, new Vector2(start.X, start.Y)) / FlySpeed)
            .Eased(Ease.InSine)
            .Delayed(DishDelayStep * place)
            .OwnedBy(this)
            .OnDone(() =>
            {
                icon.Active = false;
                counter.BounceWithSparks();
            });
    }
}
