using System.Runtime.InteropServices;

namespace Tillory.Engine.Desktop;

/// <summary>An event as the window system hands it over. Which fields mean something depends on <see cref="Kind"/>.</summary>
[StructLayout(LayoutKind.Explicit, Size = 56)]
internal unsafe struct NativeEvent
{
    [FieldOffset(0)] public NativeEventKind Kind;

    [FieldOffset(12)] public NativeWindowChange Change;

    [FieldOffset(13)] public byte IsRepeat;
    [FieldOffset(20)] public int KeyCode;
    [FieldOffset(12)] public fixed byte Text[32];

    [FieldOffset(16)] public byte Button;
    [FieldOffset(20)] public int X;
    [FieldOffset(24)] public int Y;

    [FieldOffset(24)] public int IsWheelReversed;
    [FieldOffset(32)] public float Notches;
    [FieldOffset(36)] public int WheelX;
    [FieldOffset(40)] public int WheelY;

    [FieldOffset(8)] public long TouchDevice;
    [FieldOffset(16)] public long Finger;
    [FieldOffset(24)] public float ShareX;
    [FieldOffset(28)] public float ShareY;
}

internal enum NativeEventKind
{
    Window = 0x200,
    KeyDown = 0x300,
    KeyUp = 0x301,
    Text = 0x303,
    Move = 0x400,
    ButtonDown = 0x401,
    ButtonUp = 0x402,
    Wheel = 0x403,
    FingerDown = 0x700,
    FingerUp = 0x701,
    FingerMove = 0x702,
}

internal enum NativeWindowChange : byte
{
    Shown = 1,
    Hidden = 2,
    Minimised = 7,
    Maximised = 8,
    Restored = 9,
    FocusGained = 12,
    FocusLost = 13,
}
