namespace Tillory.Engine;

/// <summary>Something that is on or off, and changes with each click.</summary>
public sealed class Toggle : Control, IClicked
{
    private bool _isOn;

    /// <summary>Seen only while it is on.</summary>
    public Graphic? Mark { get; set; }

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            ShowMark();
            Changed?.Invoke(value);
        }
    }

    public event Action<bool>? Changed;

    public void RemoveAllListeners() => Changed = null;

    public void OnClicked(Touch touch)
    {
        if (CanInteract) IsOn = !IsOn;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowMark();
    }

    private void ShowMark()
    {
        if (Mark is { } mark) mark.Enabled = _isOn;
    }
}
