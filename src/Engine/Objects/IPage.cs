namespace Tillory.Engine;

/// <summary>What shows a rectangle: a canvas.</summary>
internal interface IPage
{
    float PixelsPerUnit { get; }

    /// <summary>Something that it shows is different from now on.</summary>
    void MarkChanged();
}
