namespace Tillory.Engine;

/// <summary>Something of the interface that the player handles. It shows its state by a colour, a size, or both.</summary>
public abstract class Control : Component
{
    /// <summary>Its own switch; a <see cref="CanvasGroup"/> above may forbid it too.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>What takes the state's colour; the graphic on the same object when none is set.</summary>
    public Graphic? Target { get; set; }

    public Color NormalColor { get; set; } = Color.White;
    public Color HighlightedColor { get; set; } = new(.96f, .96f, .96f);
    public Color PressedColor { get; set; } = new(.78f, .78f, .78f);
    public Color SelectedColor { get; set; } = new(.96f, .96f, .96f);
    public Color DisabledColor { get; set; } = new(.78f, .78f, .78f, .5f);

    /// <summary>Seconds from one state's looks to the next, whatever the time scale.</summary>
    public float FadeTime { get; set; } = .1f;

    /// <summary>How large the object is while it is held down.</summary>
    public float PressedScale { get; set; } = 1;
}
