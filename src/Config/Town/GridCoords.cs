using System.Numerics;
using System.Xml;

namespace Tillory.Common;

/// <summary>A cell of the town.</summary>
public readonly record struct GridCoords(int X, int Y) : XmlNodeSerializable<GridCoords>
{
    /// <summary>No cell at all; 0, 0 is one like any other.</summary>
    public static readonly GridCoords Empty = new(int.MinValue, int.MinValue);

    public bool IsEmpty => this == Empty;

    /// <summary>Whether the cells have an edge in common.</summary>
    public static bool IsNeighbours(GridCoords a, GridCoords b) => !a.IsEmpty && !b.IsEmpty && GridCoordsUtils.OrthogonalShifts.Contains(b - a);

    public Vector2 ToVector2() => new(X, Y);

    public GridCoords Load(XmlNode node) => new(node.GetAttrValue("x", 0), node.GetAttrValue("y", 0));

    public void Save(XmlElement element)
    {
        element.AddAttrValue("x", X);
        element.AddAttrValue("y", Y);
    }

    public override string ToString() => $"({X},{Y})";

    public static GridCoords operator +(GridCoords a, GridCoords b) => new(a.X + b.X, a.Y + b.Y);

    public static GridCoords operator -(GridCoords a, GridCoords b) => new(a.X - b.X, a.Y - b.Y);
}
