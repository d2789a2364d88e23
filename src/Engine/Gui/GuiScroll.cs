using System.Numerics;

namespace Tillory.Engine;

/// <summary>What a scroll view of <see cref="Gui"/> remembers from frame to frame.</summary>
public sealed class GuiScroll
{
    /// <summary>How far the content is scrolled, to the right and down.</summary>
    public Vector2 Position { get; set; }

    /// <summary>The room that the controls took in the last frame.</summary>
    internal Vector2 Content { get; set; }
}
