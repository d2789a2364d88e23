using System.Numerics;

namespace Tillory.Utils.DebugGUI;

/// <summary>Shows where taps land: everything in the world that takes them is covered with a colour of its own. Does not follow what moves.</summary>
public sealed class TapZonesDrawer : Component
{
    private const float Alpha = .6f;
    private const int CirclePoints = 16;

    private MeshView _mesh = null!;

    public bool TapZonesActive { get; private set; }

    public static TapZonesDrawer Create()
    {
        var node = new Node("[TapZonesDrawer]");
        var drawer = node.Add<TapZonesDrawer>();
        drawer._mesh = node.Add(new MeshView { Layer = SortingLayer.UI, Order = -1 });
        return drawer;
    }

    public void DrawAll()
    {
        _mesh.Clear();
        foreach (Collider collider in Scenes.FindAll<Collider>())
            if (collider.IsActiveAndEnabled && TakesTaps(collider.Node)) Draw(collider);
        TapZonesActive = true;
    }

    public void ClearAll()
    {
        _mesh.Clear();
        TapZonesActive = false;
    }

    /// <summary>Something on the object, or on one above it, hears of the pointer.</summary>
    private static bool TakesTaps(Node? node)
    {
        for (; node != null; node = node.Parent)
            if (node.Components.Any(static component => component is IClicked or IPressed or IDragged && component.IsActiveAndEnabled)) return true;
        return false;
    }

    private static Vector2[] FindCorners(Vector2 half) => [-half, half with { X = -half.X }, half, half with { Y = -half.Y }];

    private static Vector2[] FindCircle(float radius) => [.. Enumerable.Range(0, CirclePoints)
        .Select(static i => i * MathF.Tau / CirclePoints).Select(angle => radius * new Vector2(MathF.Sin(angle), MathF.Cos(angle)))];

    private void Draw(Collider collider)
    {
        Chance chance = Chance.Looks;
        var color = new Color(chance.Share(), chance.Share(), chance.Share(), Alpha);
        IEnumerable<Vector2[]> outlines = collider switch
        {
            BoxCollider box => [FindCorners(box.Size / 2)],
            CircleCollider circle => [FindCircle(circle.Radius)],
            PolygonCollider polygon => polygon.Outline.Paths,
            _ => [],
        };
        foreach (Vector2[] outline in outlines) Draw(collider, outline, color);
    }

    private void Draw(Collider collider, Vector2[] outline, Color color)
    {
        int first = -1;
        foreach (Vector2 point in outline)
        {
            Vector3 world = collider.Node.ToWorld(new Vector3(point + collider.Offset, 0));
            int added = _mesh.AddPoint(new Vector2(world.X, world.Y), color);
            if (first < 0) first = added;
        }
        int[] triangles = new Triangulator(outline).Triangulate();
        for (int i = 0; i < triangles.Length; i += 3) _mesh.AddTriangle(first + triangles[i], first + triangles[i + 1], first + triangles[i + 2]);
    }
}
