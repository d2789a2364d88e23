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
        // In a game that stays open for days a float would count it in jerks.
        double time = Time.Now + _start, turn = time * Math.Tau / LoopTime;
        // Two speeds that never meet make a way that never repeats.
        Node.LocalPosition = _home + new Vector3((float)Math.Sin(turn) * Range.X, (float)Math.Sin(turn * 2.3) * Range.Y, 0);
        Node.LocalScale = _scale with { X = _scale.X * float.Lerp(Narrowest, 1, (float)Math.Abs(Math.Cos(time * WingBeats * Math.PI))) };
    }

    protected override void OnStarted()
    {
        _home = Node.LocalPosition;
        _scale = Node.LocalScale;
        _start = Chance.Looks.Between(0, 100);
    }
}
