namespace Tillory.Engine;

/// <summary>How an image that is shown in part is cut.</summary>
public enum ImageFill
{
    Whole,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Like a clock's hand, beginning at the top.</summary>
    Clockwise,
    CounterClockwise,
}
