namespace Tillory.MainMenu;

/// <summary>Crosses the sky, and comes back on the other side.</summary>
public sealed class Cloud : GameComponent, IUpdate
{
    /// <summary>Half the way across, from the middle of the sky.</summary>
    private const float Border = 1900;

    /// <summary>Units a second.</summary>
    public required float Speed { get; init; }

    public void Update()
    {
        float x = Node.LocalPosition.X + Speed * Time.Delta;
        Node.LocalPosition = Node.LocalPosition with { X = x > Border ? -Border : x };
    }
}
