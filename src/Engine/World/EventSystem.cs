using System.Numerics;

namespace Tillory.Engine;

/// <summary>Tells objects what the player does to them: the topmost graphic under the pointer comes first, then the colliders of the world.</summary>
public static class EventSystem
{
    /// <summary>A finger that moves less than this share of the window's height still taps.</summary>
    private const float DragThreshold = .012f;

    /// <summary>Clicks on one spot that follow a click within so many seconds are one with it.</summary>
    private const float DoubleClickTime = .4f;

    private static readonly Touch Finger = new();
    private static readonly List<Component> Handlers = [];
    private static Node? _hovered, _clickable, _draggable;
    private static (Node Node, double Time, Vector2 Point)? _lastClick;
    private static readonly HashSet<Blocker> Blockers = [];
    private static bool _mayLook;

    /// <summary>Nobody blocks it.</summary>
    public static bool Enabled => Blockers.Count == 0;

    /// <summary>Asked first at every point: whoever draws above everything, such as tools, tells what gets the taps there.</summary>
    public static Func<Vector2, Node?>? Above { get; set; }

    /// <summary>
    /// Until what it answers is disposed, nobody hears of the pointer; <see cref="Pointer"/> itself goes on. Of several who block it at a time,
    /// the last one to end sets it free.
    /// </summary>
    public static IDisposable Block()
    {
        var blocker = new Blocker();
        Blockers.Add(blocker);
        LetGo();
        Hover(null);
        return blocker;
    }

    /// <summary>The object that would get a tap at this point of the window.</summary>
    public static Node? ObjectAt(Vector2 screen)
    {
        if (Above?.Invoke(screen) is { } above) return above;
        if (Camera.Main is not { } camera || !camera.Pixels.Contains(screen)) return null;
        Vector3 world = camera.ToWorld(screen);
        var point = new Vector2(world.X, world.Y);
        return TapSearch.Find(camera, screen, point) ?? Colliders.Find(point)?.Node;
    }

    /// <summary>Presses, releases and clicks an object as if the player had tapped it, whatever lies above it.</summary>
    public static void Click(Node node)
    {
        Finger.Target = node;
        Send<IPressed>(Nearest<IPressed>(node), static (handler, touch) => handler.OnPressed(touch));
        Send<IReleased>(Nearest<IReleased>(node), static (handler, touch) => handler.OnReleased(touch));
        Send<IClicked>(Nearest<IClicked>(node), static (handler, touch) => handler.OnClicked(touch));
    }

    /// <summary>The click just told has met nobody: the next one on the same spot is no second click.</summary>
    public static void ForgetClick() => _lastClick = null;

    /// <summary>Tells everything that has happened since the last frame.</summary>
    internal static void Run()
    {
        // In a frame with a press nothing but the press looks: filters are asked once for each.
        _mayLook = !Pointer.WasPressed();
        for (int i = 0; i < Pointer.Events.Count && Enabled; i++) Take(Pointer.Events[i]);
        if (Enabled && _mayLook) Look();
    }

    internal static void Reset()
    {
        Forget();
        _hovered = Finger.Target = null;
        _lastClick = null;
        Above = null;
        Blockers.Clear();
    }

    private static void Take(PointerEvent item)
    {
        Finger.Delta = item.Position - Finger.Position;
        Finger.Position = item.Position;
        if (item.Action == PointerAction.Move) Move();
        else if (item.Action == PointerAction.Wheel) TurnWheel(item.Wheel);
        else if (item.Button != PointerButton.Left) return;
        else if (item.Action == PointerAction.Press) Press();
        else Release();
    }

    private static void Press()
    {
        LetGo();
        Look();
        Finger.Start = Finger.Position;
        Node? target = Finger.Target, clickable = Nearest<IClicked>(target);
        // A second click is meant for what was there first, not for what has come in its place.
        if (_lastClick is { } first && clickable != first.Node && Time.UnscaledNow - first.Time < DoubleClickTime
            && Vector2.Distance(first.Point, Finger.Position) < DragThreshold * Screen.Height) return;
        _clickable = clickable;
        _draggable = Nearest<IDragged>(target, Nearest<IKeepsDrags>(target));
        Touch.Pressed = Nearest<IPressed>(target) ?? _clickable;
        Send<IPressed>(Touch.Pressed, static (handler, touch) => handler.OnPressed(touch));
    }

    private static void Release()
    {
        if (_mayLook) Look();
        Node? pressed = Touch.Pressed;
        Node? clickable = _clickable;
        Node? dragged = Finger.IsDragging ? _draggable : null;
        Forget();
        Send<IReleased>(pressed, static (handler, touch) => handler.OnReleased(touch));
        if (dragged != null) Send<IDragEnded>(dragged, static (handler, touch) => handler.OnDragEnded(touch));
        else if (clickable != null && clickable == Nearest<IClicked>(Finger.Target))
        {
            _lastClick = (clickable, Time.UnscaledNow, Finger.Start);
            Send<IClicked>(clickable, static (handler, touch) => handler.OnClicked(touch));
        }
    }

    private static void Move()
    {
        if (_draggable == null) return;
        if (!Finger.IsDragging)
        {
            float way = Vector2.Distance(Finger.Start, Finger.Position), threshold = DragThreshold * Screen.Height;
            if (way < threshold) return;
            Finger.DragStart = Vector2.Lerp(Finger.Start, Finger.Position, threshold / way);
            BeginDrag();
        }
        Send<IDragged>(_draggable, static (handler, touch) => handler.OnDragged(touch));
    }

    private static void BeginDrag()
    {
        Finger.IsDragging = true;
        if (Touch.Pressed != _draggable)
        {
            Node? pressed = Touch.Pressed;
            Touch.Pressed = null;
            Send<IReleased>(pressed, static (handler, touch) => handler.OnReleased(touch));
        }
        Send<IDragBegun>(_draggable, static (handler, touch) => handler.OnDragBegun(touch));
    }

    private static void TurnWheel(float notches)
    {
        if (_mayLook) Look();
        Finger.Wheel = notches;
        Send<IWheelTurned>(Nearest<IWheelTurned>(Finger.Target), static (handler, touch) => handler.OnWheelTurned(touch));
        Finger.Wheel = 0;
    }

    /// <summary>Finds out what is under the pointer by now.</summary>
    private static void Look()
    {
        Finger.Target = ObjectAt(Finger.Position);
        Hover(Nearest<IEntered>(Finger.Target));
    }

    private static void Hover(Node? node)
    {
        if (node == _hovered) return;
        Node? before = _hovered;
        _hovered = node;
        Send<ILeft>(before, static (handler, touch) => handler.OnLeft(touch));
        Send<IEntered>(node, static (handler, touch) => handler.OnEntered(touch));
    }

    /// <summary>Ends a press without a release: nobody has tapped anything. A drag ends where it is.</summary>
    private static void LetGo()
    {
        Node? dragged = Finger.IsDragging ? _draggable : null;
        Forget();
        Send<IDragEnded>(dragged, static (handler, touch) => handler.OnDragEnded(touch));
    }

    private static void Forget()
    {
        Touch.Pressed = _clickable = _draggable = null;
        Finger.IsDragging = false;
    }

    /// <summary>The nearest object, from this one upwards and below <paramref name="end"/>, with a working component of the kind.</summary>
    private static Node? Nearest<T>(Node? node, Node? end = null) where T : class
    {
        for (; node != end && node != null; node = node.Parent)
            for (int i = 0; i < node.Components.Count; i++)
                if (node.Components[i] is T and Component { IsActiveAndEnabled: true }) return node;
        return null;
    }

    private static void Send<T>(Node? node, Action<T, Touch> tell) where T : class
    {
        if (node == null) return;
        // Handlers may add and remove components.
        int first = Handlers.Count;
        Handlers.AddRange(node.Components);
        for (int i = first; i < Handlers.Count; i++)
        {
            if (Handlers[i] is not T handler || !Handlers[i].IsActiveAndEnabled) continue;
            try
            {
                tell(handler, Finger);
            }
            catch (Exception exception)
            {
                Report.Exception(exception, handler);
            }
        }
        Handlers.RemoveRange(first, Handlers.Count - first);
    }

    private sealed class Blocker : IDisposable
    {
        public void Dispose() => Blockers.Remove(this);
    }
}
