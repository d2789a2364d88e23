namespace Tillory.Ui;

/// <summary>A tap on this object, or on anything below that has no answer, reaches nothing behind it: paper does not close its window.</summary>
public sealed class KeepsTaps : GameComponent, IClicked
{
    void IClicked.OnClicked(Touch touch) { }
}
