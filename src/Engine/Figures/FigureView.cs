namespace Tillory.Engine;

/// <summary>A moving figure in the world.</summary>
public sealed class FigureView : Drawable, IAnimate, IFigure
{
    public FigurePlayer Player { get; } = new();

    public FigureData? Figure
    {
        get => Player.Data;
        set
        {
            Player.Data = value;
            Area = value?.Reach;
        }
    }

    /// <summary>What it plays from the beginning.</summary>
    [AnimationName(nameof(Figure))]
    public string Animation { get; init; } = "";

    /// <summary>Whether <see cref="Animation"/> starts over and over.</summary>
    public bool Loop { get; init; }

    /// <summary>What it wears from the beginning.</summary>
    [SkinName(nameof(Figure))]
    public string Skin { get; init; } = "";

    public Color Color { get; set; } = Color.White;

    public float TimeScale { get; set; } = 1;

    public bool IsManual { get; set; }

    public Motion FadeTo(float end, float seconds) => Motion.To(this, () => Color.A, alpha => Color = Color.WithAlpha(alpha), end, seconds);

    public void Animate()
    {
        if (!IsManual) Player.Advance(Time.Delta * TimeScale);
    }

    protected internal override void OnCreated() => Player.Begin(Skin, Animation, Loop);

    protected internal override void Draw(DrawList list) => Player.Draw(list, Node.World, Color);
}
