/*
 * Draws one untextured quad over the graphic's Area in a single premultiplied colour. Each corner
 * goes through Node.World by itself, so the quad turns and scales with its node.
 */
using System.Numerics;

namespace Tillory.Engine;

/// <summary>Fills its rectangle with its colour: the shade behind a window.</summary>
public sealed class Veil : Graphic
{
    protected override void Draw(DrawList list, Color color)
    {
        Rect area = Area;
        Span<Vertex> corners = list.AddQuads(null, 1);
        // The corners follow the edge in turn, from (X, Y) up to Top, then across to Right.
        corners[0] = new Vertex(ToWorld(area.X, area.Y), default, color.Premultiplied);
        corners[1] = new Vertex(ToWorld(area.X, area.Top), default, color.Premultiplied);
        corners[2] = new Vertex(ToWorld(area.Right, area.Top), default, color.Premultiplied);
        corners[3] = new Vertex(ToWorld(area.Right, area.Y), default, color.Premultiplied);
    }

    private Vector2 ToWorld(float x, float y) => Vector2.Transform(new Vector2(x, y), Node.World);
}
