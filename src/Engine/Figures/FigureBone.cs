using System.Numerics;

namespace Tillory.Engine;

/// <param name="Name">Unique in the figure.</param>
/// <param name="Parent">Its place among the bones, or -1 for one that hangs on nothing.</param>
/// <param name="Offset">From the parent's joint, or from the pivot, to this bone's joint.</param>
/// <param name="Origin">From the pivot to this bone's joint in the setup pose.</param>
public sealed record FigureBone(string Name, int Parent, Vector2 Offset, Vector2 Origin);
