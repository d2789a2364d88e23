using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Vector2 = System.Numerics.Vector2;

namespace Tillory.Engine.Desktop;

/// <summary>
/// Sees every event of the window system as it comes in. The window library only tells what is held at the moment, and so misses a click
/// that begins and ends within one frame.
/// </summary>
internal sealed unsafe class WindowEvents : IDisposable
{
    private readonly GameWindow _window;
    private readonly NativeWindow.EventWatch _watch;

    public WindowEvents(GameWindow window)
    {
        _window = window;
        _watch = See;
        NativeWindow.Watch(_watch);
        NativeWindow.TellFingersApart();
    }

    public bool IsMinimised { get; private set; }

    public bool HasFocus { get; private set; } = true;

    public void Dispose() => NativeWindow.Unwatch(_watch);

    private int See(nint data, NativeEvent* happened)
    {
        switch (happened->Kind)
        {
            case NativeEventKind.Window:
                See(happened->Change);
                break;
            case NativeEventKind.KeyDown:
                Keys.Add(new KeyEvent(happened->IsRepeat == 0 ? KeyAction.Press : KeyAction.Repeat, KeyCodes.Read(happened->KeyCode)));
                break;
            case NativeEventKind.KeyUp:
                Keys.Add(new KeyEvent(KeyAction.Release, KeyCodes.Read(happened->KeyCode)));
                break;
            case NativeEventKind.Text:
                foreach (char character in Marshal.PtrToStringUTF8((nint)happened->Text)!) Keys.Add(new KeyEvent(KeyAction.Text, Character: character));
                break;
            case NativeEventKind.Move:
                Pointer.Add(new PointerEvent(PointerAction.Move, PointAt(happened->X, happened->Y)));
                break;
            case NativeEventKind.ButtonDown:
                See(PointerAction.Press, happened);
                break;
            case NativeEventKind.ButtonUp:
                See(PointerAction.Release, happened);
                break;
            case NativeEventKind.Wheel:
                float notches = happened->IsWheelReversed == 0 ? happened->Notches : -happened->Notches;
                Pointer.Add(new PointerEvent(PointerAction.Wheel, PointAt(happened->WheelX, happened->WheelY), Wheel: notches));
                break;
            case NativeEventKind.FingerDown:
                SeeFinger(PointerAction.Press, happened);
                break;
            case NativeEventKind.FingerMove:
                SeeFinger(PointerAction.Move, happened);
                break;
            case NativeEventKind.FingerUp:
                SeeFinger(PointerAction.Release, happened);
                break;
        }
        return 1;
    }

    private void See(NativeWindowChange change)
    {
        if (change is NativeWindowChange.Minimised or NativeWindowChange.Hidden) IsMinimised = true;
        if (change is NativeWindowChange.Restored or NativeWindowChange.Shown or NativeWindowChange.Maximised) IsMinimised = false;
        if (change == NativeWindowChange.FocusGained) HasFocus = true;
        if (change == NativeWindowChange.FocusLost) HasFocus = false;
    }

    private void See(PointerAction action, NativeEvent* happened)
    {
        PointerButton? button = happened->Button switch { 1 => PointerButton.Left, 2 => PointerButton.Middle, 3 => PointerButton.Right, _ => null };
        if (button is { } known) Pointer.Add(new PointerEvent(action, PointAt(happened->X, happened->Y), known));
    }

    private static void SeeFinger(PointerAction action, NativeEvent* happened)
    {
        if (NativeWindow.IsScreen(happened->TouchDevice))
            Pointer.AddFinger(action, happened->Finger, new Vector2(happened->ShareX, 1 - happened->ShareY) * Screen.Size);
    }

    /// <summary>The window system counts in points of its own, from the upper left corner.</summary>
    private Vector2 PointAt(int x, int y)
    {
        Rectangle bounds = _window.ClientBounds;
        return new Vector2(x + .5f, bounds.Height - y - .5f) * Screen.Size / new Vector2(bounds.Width, bounds.Height);
    }
}
