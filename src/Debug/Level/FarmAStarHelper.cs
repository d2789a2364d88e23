using System.Numerics;

namespace Tillory.Utils.DebugGUI;

/// <summary>
/// Shows where people walk in a kitchen: its cells with their names, as its scene writes them, and the ways between them. A way that leads only there and
/// not back is red, and so is a cell from which nobody gets away.
/// </summary>
public sealed class FarmAStarHelper : Component
{
    private const float WayWidth = 8, CellSize = 20, NameWidth = 64, NameHeight = 34;

    private static readonly Color BothWays = new(.3f, .9f, .4f, .85f), OneWay = new(1, .25f, .2f, .85f);

    private MeshView _mesh = null!;

    /// <summary>Empty while nothing is shown.</summary>
    public List<FarmAStarCell> AllCells { get; private set; } = [];

    public bool IsShown => AllCells.Count > 0;

    public static FarmAStarHelper Create()
    {
        var node = new Node("[FarmAStarHelper]");
        var helper = node.Add<FarmAStarHelper>();
        helper._mesh = node.Add(new MeshView { Layer = SortingLayer.UI, Order = -1 });
        return helper;
    }

    /// <summary>Looks again at all cells that there are.</summary>
    public void Refresh()
    {
        _mesh.Clear();
        AllCells = Scenes.FindAll<FarmAStarCell>();
        foreach (FarmAStarCell cell in AllCells)
        {
            foreach (FarmAStarCell next in cell.Neighbours) DrawWay(cell.Position, next.Position, next.Neighbours.Contains(cell) ? BothWays : OneWay);
            var side = new Vector2(0, CellSize / 2);
            DrawWay(cell.Position - side, cell.Position + side, cell.Neighbours.Count > 0 ? BothWays : OneWay, CellSize);
        }
    }

    public void Hide()
    {
        _mesh.Clear();
        AllCells = [];
    }

    /// <summary>To be called in each frame.</summary>
    public void DrawNames()
    {
        var size = new Vector2(NameWidth, NameHeight) * Scale;
        foreach (FarmAStarCell cell in AllCells)
        {
            Vector2 place = Camera.Main!.ToScreen(new Vector3(cell.Position, 0));
            Gui.Label(new Rect(place.X - size.X / 2, Screen.Height - place.Y + CellSize * Scale / 2, size.X, size.Y), cell.Node.Name, LabelStyle);
        }
    }

    private void DrawWay(Vector2 from, Vector2 to, Color color, float width = WayWidth)
    {
        if (from == to) return;
        Vector2 way = Vector2.Normalize(to - from) * (width / 2), side = new(-way.Y, way.X);
        int first = _mesh.AddPoint(from - side, color);
        _mesh.AddPoint(from + side, color);
        _mesh.AddPoint(to + side, color);
        _mesh.AddPoint(to - side, color);
        _mesh.AddTriangle(first, first + 1, first + 2);
        _mesh.AddTriangle(first, first + 2, first + 3);
    }
}
