/*
 * Makes the dots at the start and puts them back on the curve with each update, so they follow
 * when its points move, while Fly sends the object along it.
 */
using System.Numerics;

namespace Tillory.Gallery;

/// <summary>Shows a curve with dots, for whoever moves its points, and lets something fly along it.</summary>
public sealed class CurveShow : Component, IUpdate
{
    private const float Step = .05f;

    private readonly List<Node> _dots = [];

    public required BezierCurvePath Path { get; set; }
    public required Node Flying { get; set; }
    public required Sprite Dot { get; set; }
    public float Seconds { get; set; } = 1.6f;

    public void Update()
    {
        for (int i = 0; i < _dots.Count; i++) _dots[i].Position = new Vector3(Path.PointAt(i * Step), 0);
    }

    protected override void OnStarted()
    {
        // The extra half step absorbs rounding in the repeated adding, so the dot at the end is
        // not lost: 21 dots, from 0 to 1.
        for (float share = 0; share < 1 + Step / 2; share += Step)
        {
            var dot = new Node("Dot", Node) { LocalScale = new Vector2(.3f) };
            dot.Add(new SpriteView { Sprite = Dot });
            _dots.Add(dot);
        }
        Fly().Forget(this);
    }

    /// <summary>
    /// Each flight is awaited before the next begins, and whether this component is still alive is
    /// checked only between flights.
    /// </summary>
    private async Task Fly()
    {
        while (this.IsAlive()) await new BezierMoveAnim(Path).MovePromise(Flying, Seconds);
    }
}
