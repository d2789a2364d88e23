namespace Tillory.Ui;

/// <summary>Lets a figure begin somewhere in its animation, so that several do not move in step.</summary>
public sealed class AnimStarterRandom : GameComponent
{
    public required IFigure Animation { get; init; }

    protected override void OnEnabled()
    {
        if (Animation.Player.Current is { } playing) playing.Time = Chance.Looks.Between(0, playing.Duration);
    }
}
