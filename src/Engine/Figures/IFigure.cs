namespace Tillory.Engine;

/// <summary>A component that shows a figure, in the world or on the interface.</summary>
public interface IFigure
{
    Node Node { get; }

    FigurePlayer Player { get; }
}
