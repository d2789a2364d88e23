using System.Numerics;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>A corner of what is drawn. The colour has its alpha multiplied in (<see cref="Color.Premultiplied"/>); with alpha 0 it adds light.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex(Vector2 Position, Vector2 Uv, uint Color);
