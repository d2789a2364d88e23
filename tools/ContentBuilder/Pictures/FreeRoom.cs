using System.Drawing;

namespace Tillory.ContentBuilder;

/// <summary>The room left on a page. Each piece goes where the rest beside it gets narrowest, so that large rests stay whole.</summary>
public sealed class FreeRoom(int width, int height)
{
    /// <summary>All largest free rectangles; they overlap one another.</summary>
    private List<Rectangle> _free = [new(0, 0, width, height)];

    /// <summary>Takes room for a piece; none when there is no place for it.</summary>
    public Point? Take(Size piece)
    {
        Rectangle best = _free.Where(free => free.Width >= piece.Width && free.Height >= piece.Height)
            .OrderBy(free => Math.Min(free.Width - piece.Width, free.Height - piece.Height)).ThenBy(free => free.Y).ThenBy(free => free.X)
            .FirstOrDefault();
        if (best.IsEmpty) return null;

        var taken = new Rectangle(best.Location, piece);
        List<Rectangle> rests = [.. _free.SelectMany(free => free.IntersectsWith(taken) ? Around(free, taken) : [free]).Distinct()];
        _free = [.. rests.Where(rest => !rests.Any(other => other != rest && other.Contains(rest)))];
        return best.Location;
    }

    private static IEnumerable<Rectangle> Around(Rectangle free, Rectangle taken)
    {
        if (taken.Left > free.Left) yield return Rectangle.FromLTRB(free.Left, free.Top, taken.Left, free.Bottom);
        if (taken.Right < free.Right) yield return Rectangle.FromLTRB(taken.Right, free.Top, free.Right, free.Bottom);
        if (taken.Top > free.Top) yield return Rectangle.FromLTRB(free.Left, free.Top, free.Right, taken.Top);
        if (taken.Bottom < free.Bottom) yield return Rectangle.FromLTRB(free.Left, taken.Bottom, free.Right, free.Bottom);
    }
}
