/*
 * Derives one side from the other by the ratio and writes both on each layout pass; IsOutdated
 * compares with that same result, so a resized parent is noticed too.
 */
using System.Numerics;

namespace Tillory.Engine;

/// <summary>Keeps its object's rectangle in one shape.</summary>
public sealed class AspectFitter : RectFitter
{
    /// <summary>Width divided by height.</summary>
    public float Ratio { get; set => Set(ref field, Math.Max(value, .001f)); } = 1;

    public AspectFit Fit { get; set => Set(ref field, value); }

    internal override bool IsOutdated => Vector2.DistanceSquared(Wanted, Rect.Size) > .0001f;

    private Vector2 Wanted
    {
        get
        {
            Vector2 size = Fit is AspectFit.KeepWidth or AspectFit.KeepHeight ? Rect.Size : Node.Parent?.Rect?.Size ?? Rect.Size;
            // With a ratio of 1 in a 200 by 100 parent, Inside goes by height and gives 100 by
            // 100, Cover by width and gives 200 by 200.
            bool byWidth = Fit switch
            {
                AspectFit.KeepWidth => true,
                AspectFit.KeepHeight => false,
                AspectFit.Inside => size.X <= size.Y * Ratio,
                _ => size.X > size.Y * Ratio,
            };
            return byWidth ? new Vector2(size.X, size.X / Ratio) : new Vector2(size.Y * Ratio, size.Y);
        }
    }

    private protected override void ArrangeAxis(int axis) => Rect.Size = Wanted;
}
