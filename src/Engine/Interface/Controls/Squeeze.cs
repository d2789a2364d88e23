using System.Numerics;

namespace Tillory.Engine;

/// <summary>Makes an object give way while it is held down and spring back when it is let go. Gives up as soon as somebody else scales the object.</summary>
internal sealed class Squeeze(Node node)
{
    private const float DownTime = .05f, UpTime = .2f;

    private Vector2 _rest, _last;
    private Motion? _motion;

    public void Down(float scale)
    {
        if (_motion is not { IsActive: true }) _rest = _last = node.LocalScale;
        Go(_rest * scale, DownTime, Ease.OutQuad);
    }

    public void Up() => Go(_rest, UpTime, Ease.OutBack);

    private void Go(Vector2 end, float seconds, Ease ease)
    {
        _motion?.Kill();
        _motion = Motion.To(node, () => node.LocalScale, Set, end, seconds).Eased(ease).On(MotionClock.Unscaled);
    }

    private void Set(Vector2 scale)
    {
        if (node.LocalScale == _last) node.LocalScale = _last = scale;
        else _motion?.Kill();
    }
}
