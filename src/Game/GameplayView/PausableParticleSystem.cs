namespace Tillory.Behaviour.Gameplay;

/// <summary>The particles of its object keep the level's time.</summary>
public sealed class PausableParticleSystem : PausableView
{
    protected override float Speed { set => Get<ParticleSystem>()!.SimulationSpeed = value; }
}
