/*
 * Moves one car along a found path, a step each frame, to the district and back to the farm. The
 * trucks controller starts a trip only on a car that is not moving. Having a path is what counts
 * as moving: Drive sets it, Update follows it, and Arrive either turns the car round or parks it.
 */
using System.Numerics;

namespace Tillory.Events.Map;

/// <summary>A car that drives along the road to a place and back.</summary>
public sealed class StrikeTruckMovementController : GameComponent, IUpdate
{
    private static readonly PathFinder<SimpleAStarCell> PathFinder = new(static cell => cell.Neighbours, GetDistance, GetDistance);

    private readonly AStarManager<SimpleAStarCell> _ways = new(PathFinder);
    private AStarPath<SimpleAStarCell>? _way;
    private SimpleAStarCell? _home;
    private TruckSpriteSetup? _look;
    /// <summary>
    /// Index of the path node the car is heading for.
    /// </summary>
    private int _next;

    public required SpriteView SpriteRenderer { get; init; }

    /// <summary>Units a second.</summary>
    public float Speed { get; init; } = 400;

    public bool IsMoving => _way != null;

    /// <summary>Sorts everything that stands on the map.</summary>
    private TopDownGraphicsOrderer GraphicsOrderer => field ??= Node.GetAbove<TopDownGraphicsOrderer>()!;

    /// <summary>Takes it from the road, wherever it is.</summary>
    public void Park()
    {
        _way = null;
        SpriteRenderer.Enabled = false;
    }

    public void StartCircularTrip(SimpleAStarCell from, SimpleAStarCell to, TruckSpriteSetup look)
    {
        _home = from;
        _look = look;
        SpriteRenderer.Enabled = true;
        Drive(from, to);
    }

    public void Update()
    {
        if (_way == null) return;
        Vector2 before = Flat(Node.Position), place = before, end = Flat(_way.Nodes[_next].Node.Position);
        float step = Speed * Time.Delta, left = Vector2.Distance(place, end);
        if (left <= step)
        {
            place = end;
            // What is left of the step goes into the next stretch, so corners cost no speed: with
            // a step of 20 and 5 to the node, the car goes 15 beyond it. It stops at the following
            // node at the latest.
            if (++_next < _way.NodesCount) place = Towards(place, Flat(_way.Nodes[_next].Node.Position), step - left);
        }
        else
        {
            place = Towards(place, end, step);
        }
        Node.Position = new Vector3(place, 0);
        Face(place - before);
        GraphicsOrderer.ReorderSprites(Node);
        if (_next == _way.NodesCount) Arrive(_way.Finish);
    }

    private static float GetDistance(SimpleAStarCell a, SimpleAStarCell b) => Vector2.Distance(Flat(a.Node.Position), Flat(b.Node.Position));

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private static Vector2 Towards(Vector2 place, Vector2 end, float step)
    {
        float way = Vector2.Distance(place, end);
        // Also covers two equal points, where the division would be by zero.
        return way <= step ? end : place + (end - place) * (step / way);
    }

    private void Drive(SimpleAStarCell from, SimpleAStarCell to)
    {
        _way = _ways.FindPath(from, to);
        // Node 0 is where the car already stands.
        _next = 1;
        Node.Position = new Vector3(Flat(from.Node.Position), 0);
        // Without a way, or with nowhere to go, the car parks, so Update can rely on a node at
        // index 1.
        if (_way is not { NodesCount: > 1 }) Park();
    }

    private void Arrive(SimpleAStarCell place)
    {
        if (place == _home) Park();
        else Drive(place, _home!);
    }

    private void Face(Vector2 way)
    {
        // A frame without movement keeps the last look.
        if (way == default) return;
        SpriteRenderer.FlipX = way.X > 0;
        SpriteRenderer.Sprite = way.Y > 0 ? _look!.Back : _look!.Front;
    }
}
