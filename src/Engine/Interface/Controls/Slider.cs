namespace Tillory.Engine;

/// <summary>A value that is shown by a bar and, while it is interactable, set by dragging.</summary>
public sealed class Slider : Control
{
    /// <summary>Grows with the value: an image that says how it is filled shows that part, any other is stretched over it.</summary>
    public Graphic? Fill { get; set; }

    /// <summary>Moves along with the value.</summary>
    public Node? Handle { get; set; }

    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public bool WholeNumbers { get; set; }
    public bool Vertical { get; set; }
    public float Value
    {
        get;
        set
        {
            value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, Max);
            if (field == value) return;
            field = value;
            Changed?.Invoke(value);
        }
    }

    public event Action<float>? Changed;

    public void RemoveAllListeners() => Changed = null;
}
