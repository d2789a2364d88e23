namespace Tillory.Utils.DebugGUI;

/// <summary>Tools that are drawn anew in each frame, with <see cref="DebugGuiUtils"/>.</summary>
public interface IDebugDrawable
{
    void Draw();
}
