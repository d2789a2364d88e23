using System.Numerics;

namespace Tillory.Tests;

/// <summary>Somebody who taps everything three times, to be sure.</summary>
internal sealed class HastyFinger(IFinger finger) : IFinger
{
    public void Look() => finger.Look();

    public void Tap(Vector2 point)
    {
        for (int i = 0; i < 3; i++) finger.Tap(point);
    }
}
