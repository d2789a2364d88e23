namespace Tillory.Ui;

/// <summary>A button of several pictures and texts, which all take the colour of its state.</summary>
public sealed class MultiGraphicsButton : Button
{
    private List<Graphic>? _graphics;

    protected override void Show(ControlState state, bool instantly)
    {
        base.Show(state, instantly);
        if (!ShowsColors || (Target ?? Get<Graphic>()) is not { } target) return;
        Color color = state == ControlState.Selected ? Color.White : ColorOf(state);
        foreach (Graphic graphic in _graphics ??= target.Node.GetAllBelow<Graphic>(inactiveToo: true)) graphic.FadeTint(color, instantly ? 0 : FadeTime);
    }
}
