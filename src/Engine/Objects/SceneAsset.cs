namespace Tillory.Engine;

/// <summary>What a scene is made from each time it loads.</summary>
public abstract class SceneAsset : Asset
{
    /// <summary>Makes the scene's objects, asleep and without parents; they wake together.</summary>
    protected internal abstract IReadOnlyList<Node> Create();
}
