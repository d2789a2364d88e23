using System.Numerics;

namespace Tillory.Engine;

/// <summary>Moves content larger than its own rectangle, by dragging and by the wheel. Content that fits keeps to the left and to the top.</summary>
public sealed class ScrollView : Component, IPressed, IDragBegun, IDragged, IDragEnded, IWheelTurned, ILateUpdate
{
    /// <summary>Below this speed, in units a second, gliding content stands still.</summary>
    private const float Standstill = 5;

    /// <summary>The share of its distance that content past its end has left after a second on its way back.</summary>
    private const float ComesBack = .00001f;

    /// <summary>How hard it is to pull content past its end.</summary>
    private const float Stiffness = .55f;

    private Vector2 _speed, _grabbedAt, _contentAt, _dragged;
    private Vector2? _told;
    private bool _isDragging;

    /// <summary>What moves. It stands directly below the view, or below its <see cref="Window"/>.</summary>
    public Node? Content { get; set; }

    /// <summary>The part through which the content is seen; the view's own rectangle when none is set.</summary>
    public Node? Window { get; set; }

    public bool Horizontal { get; set; } = true;
    public bool Vertical { get; set; } = true;

    /// <summary>The content can be drawn past its ends and comes back by itself.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>The share of its speed that content keeps after one second of gliding; 0 stops it at once.</summary>
    public float Inertia { get; set; } = .135f;

    /// <summary>Units that one notch of the wheel moves the content.</summary>
    public float WheelStep { get; set; } = 50;

    /// <summary>Which part is seen: from 0 0, the left and lower end, to 1 1. Setting it jumps there.</summary>
    public Vector2 Position
    {
        get => new(HorizontalPosition, VerticalPosition);
        set => (HorizontalPosition, VerticalPosition) = (value.X, value.Y);
    }

    /// <summary>0 is the left end.</summary>
    public float HorizontalPosition { get => PositionAt(0); set => Jump(0, value); }

    /// <summary>0 is the lower end, 1 the upper one.</summary>
    public float VerticalPosition { get => PositionAt(1); set => Jump(1, value); }

    /// <summary>Told in every frame in which the content has moved, with its new position.</summary>
    public event Action<Vector2>? Moved;

    private Rect Frame => (Window ?? Node).AddRect().Local;

    /// <summary>The content's rectangle in the space of what shows it.</summary>
    private Rect ContentArea
    {
        get
        {
            if (Content is not { } content) return Frame;
            Rect area = content.AddRect().Local;
            Vector2 scale = content.LocalScale;
            return new Rect(area.X * scale.X + content.LocalPosition.X,
                area.Y * scale.Y + content.LocalPosition.Y, area.Width * scale.X, area.Height * scale.Y);
        }
    }

    public void StopMovement() => _speed = Vector2.Zero;

    // A finger on gliding content stops it.
    public void OnPressed(Touch touch) => StopMovement();

    public void OnDragBegun(Touch touch)
    {
        if (Content is not { } content) return;
        _isDragging = true;
        _grabbedAt = PointOf(touch.DragStart);
        _contentAt = content.AddRect().AnchoredPosition;
        StopMovement();
    }

    public void OnDragged(Touch touch)
    {
        if (!_isDragging || Content is not { } content) return;
        Vector2 before = content.Rect!.AnchoredPosition;
        content.Rect.AnchoredPosition = _contentAt + Allowed(PointOf(touch.Position) - _grabbedAt);
        Vector2 excess = Excess();
        for (int axis = 0; axis < 2; axis++)
            if (excess[axis] != 0) excess[axis] -= Elastic ? Yield(excess[axis], Frame.Size[axis]) : 0;
        content.Rect.AnchoredPosition -= excess;
        _dragged += content.Rect.AnchoredPosition - before;
    }

    public void OnDragEnded(Touch touch) => _isDragging = false;

    public void OnWheelTurned(Touch touch)
    {
        StopMovement();
        float way = -touch.Wheel * WheelStep;
        Move(Allowed(Vertical ? new Vector2(0, way) : new Vector2(-way, 0)));
        Move(-Excess());
    }

    public void LateUpdate()
    {
        float seconds = Time.UnscaledDelta;
        if (Content == null || seconds <= 0) return;
        if (_isDragging)
        {
            // Smoothed, for a finger rarely moves in its last frame.
            _speed = Vector2.Lerp(_speed, _dragged / seconds, Math.Min(1, seconds * 10));
            _dragged = Vector2.Zero;
        }
        else
        {
            Glide(seconds);
        }
        Tell();
    }

    internal override void Join(Node node)
    {
        base.Join(node);
        node.AddRect();
    }

    protected internal override void OnDisabled()
    {
        _isDragging = false;
        StopMovement();
    }

    private void Glide(float seconds)
    {
        Vector2 excess = Excess();
        if (_speed == Vector2.Zero && excess == Vector2.Zero) return;
        for (int axis = 0; axis < 2; axis++)
        {
            if (excess[axis] != 0) _speed[axis] = 0;
            else if (Math.Abs(_speed[axis] *= MathF.Pow(Inertia, seconds)) < Standstill) _speed[axis] = 0;
        }
        Move(_speed * seconds);
        if (!Elastic) Move(-Excess());
        else if (excess != Vector2.Zero) Move(-excess * (excess.Length() < 1 ? 1 : 1 - MathF.Pow(ComesBack, seconds)));
    }

    private void Tell()
    {
        Vector2 position = Content!.Rect!.AnchoredPosition;
        bool hasMoved = _told is { } told && told != position;
        _told = position;
        if (hasMoved) Moved?.Invoke(Position);
    }

    /// <summary>How far the content stands past its ends: what must be taken off its place to bring it back.</summary>
    private Vector2 Excess()
    {
        Rect content = ContentArea, frame = Frame;
        float left = content.X - frame.X, right = content.Right - frame.Right;
        float top = content.Top - frame.Top, bottom = content.Y - frame.Y;
        float x = left > 0 || content.Width <= frame.Width ? left : Math.Min(0, right);
        float y = top < 0 || content.Height <= frame.Height ? top : Math.Max(0, bottom);
        return Allowed(new Vector2(x, y));
    }

    private float PositionAt(int axis)
    {
        Rect content = ContentArea, frame = Frame;
        float hidden = content.Size[axis] - frame.Size[axis];
        if (hidden <= 0) return axis;
        return (axis == 0 ? frame.X - content.X : frame.Y - content.Y) / hidden;
    }

    private void Jump(int axis, float position)
    {
        StopMovement();
        Vector2 way = default;
        way[axis] = (PositionAt(axis) - position) * Math.Max(0, ContentArea.Size[axis] - Frame.Size[axis]);
        Move(way);
    }

    private void Move(Vector2 way)
    {
        if (way != Vector2.Zero && Content is { } content) content.AddRect().AnchoredPosition += way;
    }

    private Vector2 Allowed(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    private Vector2 PointOf(Vector2 screen)
    {
        Vector3 point = (Window ?? Node).ToLocal(Touch.ToWorld(screen));
        return new Vector2(point.X, point.Y);
    }

    /// <summary>The farther the finger pulls, the less the content follows.</summary>
    private static float Yield(float excess, float size) => (1 - 1 / (Math.Abs(excess) * Stiffness / size + 1)) * size * Math.Sign(excess);
}
