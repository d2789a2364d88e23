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

    public string Skin
    {
        get => Player.Skin;
        set => Player.Skin = value;
    }

    /// <summary>What it plays from the beginning.</summary>
    public string Animation { get; set; } = "";

    /// <summary>Whether <see cref="Animation"/> starts over and over.</summary>
    public bool Loop { get; set; }

    /// <summary>Multiplies with the player's and the entry's; 0 stands still.</summary>
    public float TimeScale
    {
        get;
        set => field = FigurePlayer.SpeedOf(value);
    } = 1;

    public Color Color { get; set; } = Color.White;

    /// <summary>It moves only when somebody calls <see cref="FigurePlayer.Advance"/>.</summary>
    public bool IsManual { get; set; }

    public void Animate()
    {
        if (!IsManual) Player.Advance(Time.Delta * TimeScale);
    }

    protected internal override void Draw(DrawList list) => Player.Draw(list, Node.World, Color);

    protected internal override void OnCreated()
    {
        if (Animation.Length > 0) Player.Play(Animation, Loop);
    }
}
