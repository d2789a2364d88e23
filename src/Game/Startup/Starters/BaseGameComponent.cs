namespace Tillory.Common;

/// <summary>
/// A component that is given its scene's starter, and with it everything the scene works with, once: by the starter when the scene begins, or by
/// whoever owns the component.
/// </summary>
public abstract class BaseGameComponent<TStarter> : GameComponent
{
    private static readonly List<BaseGameComponent<TStarter>> Working = [];

    /// <summary>All that are switched on, in the order in which they get their turn. Changes whenever one is switched.</summary>
    public static IReadOnlyList<BaseGameComponent<TStarter>> Instances => Working;

    public bool IsInit { get; private set; }

    /// <summary>Has its turn before all that were there already.</summary>
    protected virtual bool HighInitPriority => false;

    public void Init(TStarter starter)
    {
        if (IsInit) return;
        InitInternal(starter);
        IsInit = true;
    }

    protected abstract void InitInternal(TStarter starter);

    protected override void OnEnabled() => Working.Insert(HighInitPriority ? 0 : Working.Count, this);

    protected override void OnDisabled() => Working.Remove(this);
}
