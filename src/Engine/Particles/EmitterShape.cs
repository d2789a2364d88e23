namespace Tillory.Engine;

/// <summary>Where particles come from.</summary>
public enum EmitterShape
{
    Point,
    Disc,

    /// <summary>The edge of a disc.</summary>
    Ring,
    Box,
}
