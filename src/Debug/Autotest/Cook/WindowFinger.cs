using System.Numerics;

namespace Tillory.Autotest;

/// <summary>Taps a window that somebody looks at. The mouse stays free, but it should not be used meanwhile.</summary>
internal sealed class WindowFinger : IFinger
{
    /// <summary>The window shows everything already.</summary>
    public void Look() { }

    public void Tap(Vector2 point) => TapAsync(point).Forget(this);

    private static async Task TapAsync(Vector2 point)
    {
        Pointer.Add(new PointerEvent(PointerAction.Move, point));
        Pointer.Add(new PointerEvent(PointerAction.Press, point));
        await Frames.Next();
        Pointer.Add(new PointerEvent(PointerAction.Release, point));
    }
}
