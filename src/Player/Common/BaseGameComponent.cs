namespace Tillory.Common;

/// <summary>
/// A component that is given everything its scene works with, once: by the scene's starter when the scene begins, or by whoever owns the component.
/// </summary>
public abstract class BaseGameComponent<TScene> : GameComponent
{
    private static readonly List<BaseGameComponent<TScene>> Working = [];

    /// <summary>All that are switched on, in the order in which they get their turn. Changes whenever one is switched.</summary>
    public static IReadOnlyList<BaseGameComponent<TScene>> Instances => Working;

    /// <summary>Tells of each that is switched on. Whoever appears after the scene has begun is still without what it works with.</summary>
    public static EventBus<BaseGameComponent<TScene>> OnLateSpawn { get; } = new();

    public bool IsInit { get; private set; }

    /// <summary>Has its turn before all that were there already.</summary>
    protected virtual bool HighInitPriority => false;

    public void Init(TScene scene)
    {
        if (IsInit) return;
        InitInternal(scene);
        IsInit = true;
    }

    protected abstract void InitInternal(TScene scene);

    protected override void OnEnabled()
    {
        Working.Insert(HighInitPriority ? 0 : Working.Count, this);
        OnLateSpawn.Fire(this);
    }

    protected override void OnDisabled() => Working.Remove(this);
}
