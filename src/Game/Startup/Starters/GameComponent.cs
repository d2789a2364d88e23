namespace Tillory.Common;

/// <summary>The base of the game's scene components.</summary>
public abstract class GameComponent : Component, IChecked
{
    /// <summary>Reports what the author of a template or scene got wrong. Called while the content is built, not in the game.</summary>
    public virtual void CheckDescription() { }
}
