using System.Numerics;

namespace Tillory.Engine;

public static class TextDrawing
{
    /// <param name="place">From the space in which the text is laid out to the world.</param>
    public static void AddText(this DrawList list, TextLayout text, in Matrix3x2 place)
    {
        ReadOnlySpan<TextQuad> quads = text.Quads;
        while (quads.Length > 0)
        {
            int count = 1;
            while (count < quads.Length && quads[count].Texture == quads[0].Texture) count++;
            Span<Vertex> corners = list.AddQuads(quads[0].Texture, count);
            foreach (ref readonly TextQuad quad in quads[..count])
            {
                Rect uv = quad.Uv;
                corners[3] = new Vertex(Vector2.Transform(quad.LowerRight, place), new Vector2(uv.Right, uv.Top), quad.Color);
                corners[2] = new Vertex(Vector2.Transform(quad.UpperRight, place), new Vector2(uv.Right, uv.Y), quad.Color);
                corners[1] = new Vertex(Vector2.Transform(quad.UpperLeft, place), new Vector2(uv.X, uv.Y), quad.Color);
                corners[0] = new Vertex(Vector2.Transform(quad.LowerLeft, place), new Vector2(uv.X, uv.Top), quad.Color);
                corners = corners[4..];
            }
            quads = quads[count..];
        }
    }
}
