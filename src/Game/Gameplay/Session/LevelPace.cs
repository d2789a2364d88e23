namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// Decides how fast everything in a level goes. Boosters, lessons and the makers' tools each hold a pace for as long as they want it, and all that are held
/// multiply. When the level stands still as a whole is up to <see cref="FarmPauseManager"/>.
/// </summary>
public sealed class LevelPace
{
    private readonly List<Holder> _holders = [];

    public EventBus OnChanged { get; } = new();

    public Pace Now { get; private set; } = new();

    /// <summary>Whoever disposes what this returns gives the pace back.</summary>
    public IDisposable Hold(Pace pace)
    {
        var holder = new Holder(this, pace);
        _holders.Add(holder);
        Count();
        return holder;
    }

    private void Release(Holder holder)
    {
        if (_holders.Remove(holder)) Count();
    }

    private void Count()
    {
        Now = _holders.Aggregate(new Pace(), static (pace, holder) => pace * holder.Pace);
        OnChanged.Fire();
    }

    private sealed class Holder(LevelPace owner, Pace pace) : IDisposable
    {
        public Pace Pace => pace;

        public void Dispose() => owner.Release(this);
    }
}
