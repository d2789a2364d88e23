using System.Numerics;

namespace Tillory.Engine;

/// <summary>The mouse, or the last finger in its place. What happened since the last frame is the same for everybody until the frame ends.</summary>
public static class Pointer
{
    private static List<PointerEvent> _coming = [];
    private static List<PointerEvent> _events = [];
    private static readonly List<(PointerAction Action, Finger Finger)> ComingFingers = [];
    private static readonly List<Finger> OnScreen = [];
    private static uint _held, _pressed, _released;

    /// <summary>The finger that stands for it.</summary>
    private static Finger? _mouse;

    /// <summary>All fingers on the screen, in the order in which they came. None for a mouse.</summary>
    public static IReadOnlyList<Finger> Fingers => OnScreen;

    /// <summary>In pixels from the window's lower left corner.</summary>
    public static Vector2 Position { get; private set; } = new(-1, -1);

    /// <summary>How far it has moved since the last frame.</summary>
    public static Vector2 Delta { get; private set; }

    /// <summary>Notches since the last frame; away from the player is up.</summary>
    public static float Wheel { get; private set; }

    /// <summary>What happened since the last frame, in order. A press and a release may both be in it.</summary>
    public static IReadOnlyList<PointerEvent> Events => _events;

    public static bool IsHeld(PointerButton button = PointerButton.Left) => (_held & Bit(button)) != 0;

    /// <summary>It went down since the last frame, and may be up again.</summary>
    public static bool WasPressed(PointerButton button = PointerButton.Left) => (_pressed & Bit(button)) != 0;

    public static bool WasReleased(PointerButton button = PointerButton.Left) => (_released & Bit(button)) != 0;

    /// <summary>For hosts: it counts from the next frame on.</summary>
    public static void Add(PointerEvent item)
    {
        bool isMove = item.Action == PointerAction.Move;
        if (isMove && _coming.Count > 0 && _coming[^1].Action == PointerAction.Move) _coming[^1] = item;
        else _coming.Add(item);
    }

    /// <summary>
    /// For hosts: it counts from the next frame on. The last finger that came stands for the mouse, and the one before it lets go: of two quick thumbs
    /// one is often still down when the other taps.
    /// </summary>
    public static void AddFinger(PointerAction action, long id, Vector2 position)
    {
        var finger = new Finger(id, position);
        ComingFingers.Add((action, finger));
        if (action == PointerAction.Press && _mouse is { } before) Add(new PointerEvent(PointerAction.Release, before.Position));
        else if (action != PointerAction.Press && _mouse?.Id != id) return;
        Add(new PointerEvent(action, position));
        _mouse = action == PointerAction.Release ? null : finger;
    }

    internal static void BeginFrame()
    {
        MoveFingers();
        (_events, _coming) = (_coming, _events);
        _coming.Clear();
        _pressed = _released = 0;
        Wheel = 0;
        Vector2 before = Position;
        foreach (PointerEvent item in _events) Take(item);
        Delta = before.X < 0 ? Vector2.Zero : Position - before;
    }

    internal static void Reset()
    {
        _coming.Clear();
        _events.Clear();
        ComingFingers.Clear();
        OnScreen.Clear();
        _mouse = null;
        _held = _pressed = _released = 0;
        Position = new Vector2(-1, -1);
        Delta = Vector2.Zero;
        Wheel = 0;
    }

    private static void MoveFingers()
    {
        for (int i = 0; i < OnScreen.Count; i++) OnScreen[i] = OnScreen[i] with { Delta = Vector2.Zero };
        foreach ((PointerAction action, Finger finger) in ComingFingers)
        {
            int place = 0;
            while (place < OnScreen.Count && OnScreen[place].Id != finger.Id) place++;
            if (place == OnScreen.Count)
            {
                if (action == PointerAction.Press) OnScreen.Add(finger);
            }
            else if (action == PointerAction.Release)
            {
                OnScreen.RemoveAt(place);
            }
            else
            {
                Finger before = OnScreen[place];
                OnScreen[place] = finger with { Delta = before.Delta + finger.Position - before.Position };
            }
        }
        ComingFingers.Clear();
    }

    private static void Take(PointerEvent item)
    {
        Position = item.Position;
        Wheel += item.Wheel;
        uint bit = Bit(item.Button);
        if (item.Action == PointerAction.Press)
        {
            _held |= bit;
            _pressed |= bit;
        }
        else if (item.Action == PointerAction.Release)
        {
            _held &= ~bit;
            _released |= bit;
        }
    }

    private static uint Bit(PointerButton button) => 1u << (int)button;
}
