namespace Tillory.Engine;

/// <summary>Something that knows how much room it wants: a text, a picture, a group of objects.</summary>
public interface ILayoutContent
{
    /// <param name="axis">0 for the width. 1 for the height, at the width that the rectangle has by now.</param>
    LayoutSize Wants(int axis);
}
