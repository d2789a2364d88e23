namespace Tillory.Engine;

/// <summary>Puts the objects directly below its own into order.</summary>
public abstract class LayoutGroup : Component
{
    /// <summary>What stays free inside the rectangle's edges.</summary>
    public Border Padding { get; set; }

    public ChildAlign Align { get; set; }
}
