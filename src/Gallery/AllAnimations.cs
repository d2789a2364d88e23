namespace Tillory.Gallery;

/// <summary>Every figure below goes through all that it can do, again and again.</summary>
public sealed class AllAnimations : Component
{
    protected override void OnStarted()
    {
        foreach (IFigure figure in Node.GetAllBelow<IFigure>())
            figure.Player.PlayRound([.. figure.Player.Data!.Animations.Select(animation => animation.Name)]);
    }
}
