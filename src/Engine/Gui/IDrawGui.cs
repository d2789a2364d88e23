namespace Tillory.Engine;

/// <summary>A component that draws tools and debug pages with <c>Gui</c> above everything else. Called one or more times a frame.</summary>
public interface IDrawGui
{
    void DrawGui();
}
