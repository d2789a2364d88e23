using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>The corners of the diamond that some cells make on the screen.</summary>
public readonly record struct IsoBoundingBox(Vector2 CartTop, Vector2 CartBottom, Vector2 CartLeft, Vector2 CartRight)
{
    public static IsoBoundingBox Around(GridBoundingBox area) => new(
        IsoGrid.GridToCart(area.Top) + IsoGrid.CartTopVertexOffset, IsoGrid.GridToCart(area.Bottom),
        IsoGrid.GridToCart(area.Left) + IsoGrid.CartLeftVertexOffset, IsoGrid.GridToCart(area.Right) + IsoGrid.CartRightVertexOffset);
}
