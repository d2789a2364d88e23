namespace Tillory.Engine;

/// <summary>Where a layout group puts its children when there is room left.</summary>
public enum ChildAlign
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}
