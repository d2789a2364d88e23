using System.Numerics;

namespace Tillory.Engine;

/// <summary>Taps the window for a player who is not there.</summary>
public interface IFinger
{
    /// <summary>Before a tap somebody must have seen where things are.</summary>
    void Look();

    /// <summary>Presses, and releases one frame later, as fingers do.</summary>
    /// <param name="point">In pixels from the lower left corner.</param>
    void Tap(Vector2 point);
}
