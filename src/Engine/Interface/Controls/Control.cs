namespace Tillory.Engine;

/// <summary>Something of the interface that the player handles. It shows its state by colours, pictures or its size.</summary>
public abstract class Control : Component, IEntered, ILeft, IPressed, IReleased
{
    private bool _isDown;
    private Squeeze? _squeeze;

    /// <summary>Its own switch; a <see cref="CanvasGroup"/> above may forbid it too.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (Changes(ref field, value)) ShowState();
        }
    } = true;

    /// <summary>What takes the state's colour; the graphic on the same object when none is set.</summary>
    public Graphic? Target { get; set; }

    /// <summary>Whether the state is seen by colours at all.</summary>
    public bool ShowsColors { get; set; } = true;

    public Color NormalColor { get; set; } = Color.White;
    public Color HighlightedColor { get; set; } = new(.96f, .96f, .96f);
    public Color PressedColor { get; set; } = new(.78f, .78f, .78f);
    public Color SelectedColor { get; set; } = new(.96f, .96f, .96f);
    public Color DisabledColor { get; set; } = new(.78f, .78f, .78f, .5f);

    /// <summary>Seconds from one state's colour to the next, whatever the time scale.</summary>
    public float FadeTime { get; set; } = .1f;

    /// <summary>Shown by an image that is held down. With pictures for its states it keeps its colour.</summary>
    public Sprite? PressedSprite { get; set; }

    public Sprite? DisabledSprite { get; set; }

    /// <summary>How large the object is while it is held down.</summary>
    public float PressedScale { get; set; } = 1;

    /// <summary>Whether the player can use it now.</summary>
    public bool CanInteract => Interactable && IsActiveAndEnabled && CanvasGroup.IsInteractable(Node);

    public ControlState CurrentState =>
        !CanInteract ? ControlState.Disabled
        : IsInside && Touch.Pressed == Node ? ControlState.Pressed
        : IsSelected ? ControlState.Selected
        : IsInside ? ControlState.Highlighted
        : ControlState.Normal;

    /// <summary>The pointer is on it.</summary>
    protected bool IsInside { get; private set; }

    /// <summary>What the player types goes here.</summary>
    protected virtual bool IsSelected => false;

    public void OnEntered(Touch touch)
    {
        IsInside = true;
        ShowState();
    }

    public void OnLeft(Touch touch)
    {
        IsInside = false;
        ShowState();
    }

    public virtual void OnPressed(Touch touch) => ShowState();

    public virtual void OnReleased(Touch touch) => ShowState();

    /// <summary>Groups above have changed what is allowed.</summary>
    internal static void ShowAllBelow(Node node)
    {
        for (int i = 0; i < node.Components.Count; i++) (node.Components[i] as Control)?.ShowState();
        for (int i = 0; i < node.Children.Count; i++) ShowAllBelow(node.Children[i]);
    }

    protected internal override void OnEnabled() => Show(CurrentState, true);

    protected internal override void OnDisabled()
    {
        IsInside = false;
        Squeeze(false);
    }

    /// <summary>Makes the state visible.</summary>
    protected virtual void Show(ControlState state, bool instantly)
    {
        Squeeze(state == ControlState.Pressed);
        Graphic? target = Target ?? Get<Graphic>();
        if (target is Image image && (PressedSprite ?? DisabledSprite) != null)
            image.Override = state switch { ControlState.Pressed => PressedSprite, ControlState.Disabled => DisabledSprite, _ => null };
        else if (ShowsColors)
            target?.FadeTint(ColorOf(state), instantly ? 0 : FadeTime);
    }

    protected void ShowState()
    {
        if (IsActiveAndEnabled) Show(CurrentState, false);
    }

    protected Color ColorOf(ControlState state) => state switch
    {
        ControlState.Normal => NormalColor,
        ControlState.Highlighted => HighlightedColor,
        ControlState.Pressed => PressedColor,
        ControlState.Selected => SelectedColor,
        _ => DisabledColor,
    };

    private void Squeeze(bool down)
    {
        if (down == _isDown || PressedScale == 1) return;
        _isDown = down;
        _squeeze ??= new Squeeze(Node);
        if (down) _squeeze.Down(PressedScale);
        else _squeeze.Up();
    }
}
