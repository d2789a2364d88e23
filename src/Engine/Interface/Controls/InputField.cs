namespace Tillory.Engine;

/// <summary>A line or a page of text that the player types. A click gives it the keyboard, Enter or a click elsewhere takes it away.</summary>
public sealed class InputField : Control, IClicked, IUpdate
{
    private readonly TextEntry _entry = new();
    private bool _hasFocus;

    /// <summary>Shows the text; the label below the field when none is set.</summary>
    public Label? Label { get; set; }

    /// <summary>Seen while there is no text.</summary>
    public Graphic? Placeholder { get; set; }

    /// <summary>0 for no limit.</summary>
    public int MaxLength { get => _entry.MaxLength; set => _entry.MaxLength = value; }

    public string Text
    {
        get => _entry.Text;
        set
        {
            if (_entry.Text == value) return;
            _entry.Set(value);
            TellChanged();
        }
    }

    /// <summary>What the player types goes here.</summary>
    public bool HasFocus
    {
        get => _hasFocus;
        set
        {
            if (_hasFocus == value || value && !CanInteract) return;
            _hasFocus = Keys.IsTyping = value;
            ShowState();
            ShowText();
            if (!value) Finished?.Invoke(Text);
        }
    }

    protected override bool IsSelected => HasFocus;

    public event Action<string>? Changed;

    /// <summary>The player has left the field.</summary>
    public event Action<string>? Finished;

    public void OnClicked(Touch touch) => HasFocus = true;

    public void Update()
    {
        if (!HasFocus) return;
        string before = Text;
        bool isFinished = !CanInteract || Pointer.WasPressed() && !IsInside;
        for (int i = 0; i < Keys.Events.Count && !isFinished; i++) isFinished = _entry.Take(Keys.Events[i]);
        if (Text != before) TellChanged();
        else ShowText();
        if (isFinished) HasFocus = false;
    }

    protected internal override void OnEnabled()
    {
        Label ??= Node.GetBelow<Label>(true);
        base.OnEnabled();
        ShowText();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        HasFocus = false;
    }

    private void TellChanged()
    {
        ShowText();
        Changed?.Invoke(Text);
    }

    private void ShowText()
    {
        if (Placeholder is { } placeholder) placeholder.Enabled = Text.Length == 0 && !HasFocus;
        if (Label is { } label) label.Text = _entry.Show(HasFocus);
    }
}
