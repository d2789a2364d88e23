namespace Tillory.Engine;

/// <summary>A component that draws tools and debug pages with <see cref="Gui"/> above everything else. Called while it works.</summary>
public interface IDrawGui
{
    void DrawGui();
}
