using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Things that leave the farmer's hand through the air.</summary>
internal static class FlyingDish
{
    private const float EndScale = .4f;

    /// <summary>Lets a new object begin in the farmer's hand.</summary>
    public static Node Put(Template template, Node hand)
    {
        Node flyer = template.Create();
        flyer.Position = hand.Position;
        flyer.LocalScale = hand.WorldScale;
        return flyer;
    }

    /// <summary>The dish leaps to its end and gets smaller on its way.</summary>
    /// <param name="template">Shows any dish.</param>
    public static void Throw(Template template, Dish dish, Node hand, Node end, float height, float seconds, Level level)
    {
        Node flyer = Put(template, hand);
        DishView view = flyer.Get<DishView>()!;
        view.Init(level);
        view.SetDish(dish);
        flyer.JumpTo(new Vector2(end.Position.X, end.Position.Y), height, seconds).With(flyer.ScaleTo(flyer.LocalScale * EndScale, seconds))
            .OnDone(flyer.Destroy);
    }
}
