namespace Tillory.Engine;

/// <summary>Something of the interface that the player handles. It shows its state by a colour, a size, or both.</summary>
public abstract class Control : Component, IEntered, ILeft, IPressed, IReleased
{
    private bool _interactable = true, _isInside, _isDown;
    private Squeeze? _squeeze;

    /// <summary>Its own switch; a <see cref="CanvasGroup"/> above may forbid it too.</summary>
    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value) return;
            _interactable = value;
            ShowState();
        }
    }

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

    /// <summary>How large the object is while it is held down.</summary>
    public float PressedScale { get; set; } = 1;

    /// <summary>Whether the player can use it now.</summary>
    public bool CanInteract => _interactable && IsActiveAndEnabled && CanvasGroup.IsInteractable(Node);

    public ControlState CurrentState =>
        !CanInteract ? ControlState.Disabled
        : _isInside && EventSystem.Pressed == Node ? ControlState.Pressed
        : IsSelected ? ControlState.Selected
        : _isInside ? ControlState.Highlighted
        : ControlState.Normal;

    /// <summary>What the player types goes here.</summary>
    protected virtual bool IsSelected => false;

    public void OnEntered(Touch touch)
    {
        _isInside = true;
        ShowState();
    }

    public void OnLeft(Touch touch)
    {
        _isInside = false;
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
        _isInside = false;
        Squeeze(false);
    }

    /// <summary>Makes the state visible.</summary>
    protected virtual void Show(ControlState state, bool instantly)
    {
        Squeeze(state == ControlState.Pressed);
        if (ShowsColors && (Target ?? Get<Graphic>()) is { } target) target.FadeTint(ColorOf(state), instantly ? 0 : FadeTime);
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
