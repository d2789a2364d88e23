using System.Numerics;

namespace Tillory.Gallery;

/// <summary>Goes again and again from its place in the world to something on the interface: both know the same world positions.</summary>
public sealed class FlyHome : Component
{
    public required Node Home { get; set; }

    protected override void OnStarted()
    {
        Vector3 home = Home.Position;
        Node.MoveTo(new Vector2(home.X, home.Y), 1.2f).Eased(Ease.InOutCubic).Then(Node.PunchScale(new Vector2(.4f), .3f)).Wait(.5f).Looped();
    }
}
