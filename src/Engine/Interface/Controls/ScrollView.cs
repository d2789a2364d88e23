using System.Numerics;

namespace Tillory.Engine;

/// <summary>Moves content larger than its own rectangle, by dragging and by the wheel.</summary>
public sealed class ScrollView : Component
{
    /// <summary>What moves.</summary>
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

    /// <summary>From 0 0, the left and lower end, to 1 1.</summary>
    public Vector2 Position
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Moved?.Invoke(value);
        }
    }

    public event Action<Vector2>? Moved;

    public void RemoveAllListeners() => Moved = null;
}
