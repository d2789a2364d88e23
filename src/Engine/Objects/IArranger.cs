namespace Tillory.Engine;

/// <summary>What decides the size of a rectangle, or the places of those directly below it.</summary>
internal interface IArranger
{
    /// <summary>Works along one axis: 0 is the width, 1 the height.</summary>
    void Arrange(int axis);

    /// <summary>The content has changed, so there will be work before the frame is drawn.</summary>
    void MarkChanged();
}
