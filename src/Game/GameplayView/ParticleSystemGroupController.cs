namespace Tillory.Behaviour.Gameplay;

/// <summary>Several particle systems that make one effect.</summary>
public sealed class ParticleSystemGroupController : GameComponent, IAuthored
{
    /// <summary>All below this object unless some are named.</summary>
    public List<ParticleSystem> ParticleSystems { get; init; } = [];

    public void OnAuthored()
    {
        if (ParticleSystems.Count == 0) Node.GetAllBelow(ParticleSystems, inactiveToo: true);
    }

    public void Play() => ParticleSystems.ForEach(static system => system.Play());

    /// <summary>No new particles come; those that fly live on.</summary>
    public void Stop() => ParticleSystems.ForEach(static system => system.Stop());

    /// <summary>Stops, and nothing is left.</summary>
    public void Clear() => ParticleSystems.ForEach(static system => system.Clear());
}
