namespace Tillory.Engine;

/// <summary>Something that is on or off, and changes with each click.</summary>
public sealed class Toggle : Control, IClicked
{
    /// <summary>Seen only while it is on.</summary>
    public Graphic? Mark { get; set; }

    public bool IsOn
    {
        get;
        set
        {
            if (!Changes(ref field, value)) return;
            ShowMark();
            Changed?.Invoke(value);
        }
    }

    public event Action<bool>? Changed;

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
        if (Mark is { } mark) mark.Enabled = IsOn;
    }
}
