namespace Tillory.Engine;

/// <summary>Something visible of the interface, as large as its object's rectangle. Its <see cref="Canvas"/> draws it.</summary>
public abstract class Graphic : Component
{
    private Color _color = Color.White;

    public Color Color
    {
        get => _color;
        set
        {
            if (_color == value) return;
            _color = value;
            MarkChanged();
        }
    }

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Taps on it stop here and go to the nearest handler on its object or above.</summary>
    public virtual bool TakesTaps { get; set; } = true;

    /// <summary>Its looks are out of date: it is built anew before it is drawn again.</summary>
    protected void MarkChanged() { }
}
