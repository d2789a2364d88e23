/*
 * Reads the animations from the figure's data once, at the start, and makes a button under its own
 * node for each; a click plays that animation in a loop.
 */
namespace Tillory.Gallery;

/// <summary>A button for each animation of a figure.</summary>
public sealed class AnimationList : Component
{
    public required IFigure Figure { get; set; }
    public required Template Button { get; set; }

    protected override void OnStarted()
    {
        foreach (FigureAnimation animation in Figure.Player.Data!.Animations)
        {
            Node button = Button.Create(Node);
            button.GetBelow<Label>()!.Text = animation.Name;
            button.Get<Button>()!.Clicked += () => Figure.Player.Play(animation.Name, loop: true);
        }
    }
}
