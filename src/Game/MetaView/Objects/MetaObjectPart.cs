namespace Tillory.Common.Meta;

/// <summary>A part for things of one kind. It sleeps until it is given one, and for ever below things of another kind.</summary>
/// <typeparam name="TState">The kind, such as a house, or whatever it can do, such as <see cref="IMetaProduction"/>.</typeparam>
public abstract class MetaObjectPart<TState> : GameComponent, IMetaObjectPart where TState : class
{
    protected MetaObjectPart() => Enabled = false;

    protected PlaceableMetaObject Thing { get; private set; } = null!;
    protected TState State { get; private set; } = null!;
    protected MetaCommonComponents Town { get; private set; } = null!;

    public void Init(PlaceableMetaObject thing, MetaCommonComponents town)
    {
        if (thing.ObjectState is not TState state) return;
        Thing = thing;
        State = state;
        Town = town;
        Enabled = true;
        Begin();
    }

    /// <summary>Shows how things are by now, and listens to what changes them.</summary>
    protected abstract void Begin();
}
