namespace Tillory.Engine;

/// <summary>
/// A component whose template leaves open what only a scene can give it. The content builder asks each one that stands in a scene, and refuses
/// the scene when it lacks something.
/// </summary>
public interface ICheckedInScene
{
    /// <summary>What to do so that it works, as in "needs a collider". None when it does.</summary>
    /// <param name="scene">All that stands there.</param>
    string? FindLack(IReadOnlyList<Component> scene);
}
