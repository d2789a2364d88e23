using System.Numerics;

namespace Tillory.MainMenu;

/// <summary>Flutters around the place where it was put.</summary>
public sealed class Butterfly : GameComponent, IUpdate
{
    private const float WingBeats = 2.6f, Narrowest = .35f, LoopTime = 9;

    private Vector3 _home;
    private Vector2 _scale;
    private float _start;

    /// <summary>How far it flies to each side.</summary>
    public Vector2 Range { get; init; } = new(220, 90);

    public void Update()
    {
        float time = (float)Time.Now + _start, turn = time * MathF.Tau / LoopTime;
        // Two speeds that never meet make a way that never repeats.
        Node.LocalPosition = _home + new Vector3(MathF.Sin(turn) * Range.X, MathF.Sin(turn * 2.3f) * Range.Y, 0);
        Node.LocalScale = _scale with { X = _scale.X * float.Lerp(Narrowest, 1, MathF.Abs(MathF.Cos(time * WingBeats * MathF.PI))) };
    }

    protected override void OnStarted()
    {
        _home = Node.LocalPosition;
        _scale = Node.LocalScale;
        _start = Chance.Looks.Between(0, 100);
    }
}
