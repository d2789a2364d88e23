namespace Tillory.Engine;

/// <summary>A moving figure on the interface. Its pivot stands on that of its rectangle, at the size at which it was drawn.</summary>
public sealed class FigureGraphic : Graphic, IAnimate, IFigure
{
    public FigureGraphic() => Player = new FigurePlayer { Moved = MarkChanged };

    public FigurePlayer Player { get; }

    public FigureData? Figure
    {
        get => Player.Data;
        set => Player.Data = value;
    }

    /// <summary>What it plays from the beginning.</summary>
    [AnimationName(nameof(Figure))]
    public string Animation { get; init; } = "";

    /// <summary>Whether <see cref="Animation"/> starts over and over.</summary>
    public bool Loop { get; init; }

    /// <summary>What it wears from the beginning.</summary>
    [SkinName(nameof(Figure))]
    public string Skin { get; init; } = "";

    public float TimeScale { get; set; } = 1;

    public bool IsManual { get; set; }

    /// <summary>Taps go through to what lies behind unless this is set.</summary>
    public override bool TakesTaps { get; set; }

    public void Animate()
    {
        if (!IsManual) Player.Advance(Time.Delta * TimeScale);
    }

    protected internal override void OnCreated()
    {
        base.OnCreated();
        Player.Begin(Skin, Animation, Loop);
    }

    protected override void Draw(DrawList list, Color color) => Player.Draw(list, Node.World, color);
}
