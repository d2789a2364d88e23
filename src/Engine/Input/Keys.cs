namespace Tillory.Engine;

/// <summary>The keyboard. What happened since the last frame is the same for everybody until the frame ends.</summary>
public static class Keys
{
    private static readonly bool[] _held = new bool[(int)Key.Other + 1];
    private static List<KeyEvent> _coming = [];
    private static List<KeyEvent> _events = [];

    /// <summary>What happened since the last frame, in order, typed characters included.</summary>
    public static IReadOnlyList<KeyEvent> Events => _events;

    /// <summary>Set while a text field has the keyboard: Backspace then is no way back.</summary>
    public static bool IsTyping { get; set; }

    /// <summary>Escape or Backspace was released: the player wants to leave what is open.</summary>
    public static bool WasBackReleased => WasReleased(Key.Escape) || !IsTyping && WasReleased(Key.Backspace);

    public static bool IsHeld(Key key) => _held[(int)key];

    /// <summary>It went down since the last frame, and may be up again.</summary>
    public static bool WasPressed(Key key) => Happened(KeyAction.Press, key);

    public static bool WasReleased(Key key) => Happened(KeyAction.Release, key);

    /// <summary>For hosts: it counts from the next frame on.</summary>
    public static void Add(KeyEvent item) => _coming.Add(item);

    internal static void BeginFrame()
    {
        (_events, _coming) = (_coming, _events);
        _coming.Clear();
        foreach (KeyEvent item in _events)
            if (item.Action is KeyAction.Press or KeyAction.Release) _held[(int)item.Key] = item.Action == KeyAction.Press;
    }

    internal static void Reset()
    {
        _coming.Clear();
        _events.Clear();
        Array.Clear(_held);
        IsTyping = false;
    }

    private static bool Happened(KeyAction action, Key key)
    {
        foreach (KeyEvent item in _events)
            if (item.Action == action && item.Key == key) return true;
        return false;
    }
}
