namespace Tillory.Engine;

/// <summary>A component that shows a figure, in the world or on the interface.</summary>
public interface IFigure
{
    Node Node { get; }

    FigurePlayer Player { get; }

    /// <summary>Multiplies with the player's and the entry's; 0 stands still.</summary>
    float TimeScale { get; set; }

    /// <summary>It moves only when somebody calls <see cref="FigurePlayer.Advance"/>.</summary>
    bool IsManual { get; set; }
}
