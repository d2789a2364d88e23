namespace Tillory.Common.Meta;

/// <summary>What one step of a repair changes about a landmark.</summary>
public sealed class MetaRestorationObjectStepAnimationsController : GameComponent
{
    [MetaRestorationObjectStepName] public required string RestorationObjectStepName { get; init; }

    /// <summary>Where the hammer hangs that offers the step.</summary>
    public required Node RestorationIconPosition { get; init; }

    /// <summary>Where dust rises during the work. Their scale is that of the dust.</summary>
    public List<Node> RestorationAnimationRoots { get; init; } = [];

    /// <summary>There once the step is done.</summary>
    public List<Node> RestoredObjects { get; init; } = [];

    /// <summary>There until then.</summary>
    public List<Node> NotRestoredObjects { get; init; } = [];

    public List<SpritePack> SpritePacks { get; init; } = [];

    public void SetRestored(bool isRestored)
    {
        foreach (Node node in RestoredObjects) node.Active = isRestored;
        foreach (Node node in NotRestoredObjects) node.Active = !isRestored;
        foreach (SpritePack pack in SpritePacks) pack.SpriteRenderer.Sprite = isRestored ? pack.UnlockedSprite : pack.LockedSprite;
    }

    /// <summary>Something that stays, and looks better afterwards.</summary>
    public sealed class SpritePack
    {
        public required SpriteView SpriteRenderer { get; init; }
        public required Sprite LockedSprite { get; init; }
        public required Sprite UnlockedSprite { get; init; }
    }
}
