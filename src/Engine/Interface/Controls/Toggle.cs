namespace Tillory.Engine;

/// <summary>Something that is on or off, and changes with each click.</summary>
public sealed class Toggle : Control
{
    /// <summary>Seen only while it is on.</summary>
    public Graphic? Mark { get; set; }

    public bool IsOn
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Changed?.Invoke(value);
        }
    }

    public event Action<bool>? Changed;

    public void RemoveAllListeners() => Changed = null;
}
