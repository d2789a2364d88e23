namespace Tillory.Engine.Desktop;

/// <summary>The window system's numbers for the keys: a printable key has that of its character, the others start at a high bit.</summary>
internal static class KeyCodes
{
    private const int Unprintable = 1 << 30;

    private static readonly Dictionary<int, Key> Named = new()
    {
        [8] = Key.Backspace, [9] = Key.Tab, [13] = Key.Enter, [27] = Key.Escape, [32] = Key.Space, [127] = Key.Delete,
        [Unprintable + 74] = Key.Home, [Unprintable + 75] = Key.PageUp, [Unprintable + 77] = Key.End, [Unprintable + 78] = Key.PageDown,
        [Unprintable + 79] = Key.Right, [Unprintable + 80] = Key.Left, [Unprintable + 81] = Key.Down, [Unprintable + 82] = Key.Up,
        [Unprintable + 88] = Key.Enter,
        [Unprintable + 224] = Key.Control, [Unprintable + 225] = Key.Shift, [Unprintable + 226] = Key.Alt,
        [Unprintable + 228] = Key.Control, [Unprintable + 229] = Key.Shift, [Unprintable + 230] = Key.Alt,
    };

    public static Key Read(int code) => code switch
    {
        >= '0' and <= '9' => Key.D0 + (code - '0'),
        >= 'a' and <= 'z' => Key.A + (code - 'a'),
        >= Unprintable + 58 and <= Unprintable + 69 => Key.F1 + (code - Unprintable - 58),
        _ => Named.GetValueOrDefault(code, Key.Other),
    };
}
