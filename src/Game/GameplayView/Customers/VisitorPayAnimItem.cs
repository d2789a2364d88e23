using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>A coin that flies to the bar and leaves a trail.</summary>
public sealed class VisitorPayAnimItem : GameComponent
{
    private Vector3 _start;

    public required Image Coin { get; init; }
    public required ParticleSystem Trail { get; init; }

    public void Hide()
    {
        Coin.Enabled = false;
        Trail.Clear();
    }

    /// <summary>From its place to the end: first up, then sideways.</summary>
    public Motion Fly(Vector2 end, float seconds)
    {
        Node.LocalPosition = _start;
        var start = new Vector2(Node.Position.X, Node.Position.Y);
        return new BezierMoveAnim(start, start with { Y = end.Y }, end).MoveTween(Node, seconds, Ease.InSine)!.OnDone(Arrive);
    }

    public void Show()
    {
        Coin.Enabled = true;
        Trail.Play();
    }

    protected override void OnCreated() => _start = Node.LocalPosition;

    private void Arrive()
    {
        Coin.Enabled = false;
        Trail.Stop();
    }
}
