namespace Tillory.Engine;

/// <summary>Decides the size of its own rectangle.</summary>
public abstract class RectFitter : LayoutPart
{
    protected internal override void OnEnabled()
    {
        Rect.Fitter = this;
        base.OnEnabled();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        if (Rect.Fitter == this) Rect.Fitter = null;
    }

    /// <summary>The size comes from the content along this axis.</summary>
    internal virtual bool FitsContent(int axis) => false;
}
