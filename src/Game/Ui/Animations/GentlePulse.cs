using System.Numerics;

namespace Tillory.Ui;

/// <summary>Grows and shrinks a little, all the time: press me.</summary>
public sealed class GentlePulse : GameComponent, IUpdate
{
    public float Depth { get; init; } = .02f;

    /// <summary>Seconds.</summary>
    public float Breath { get; init; } = 2.4f;

    public void Update() => Node.LocalScale = new Vector2(1 + Depth * (float)Math.Sin(Time.Now * Math.Tau / Breath));
}
