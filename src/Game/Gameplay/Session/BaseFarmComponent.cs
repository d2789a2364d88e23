namespace Tillory.Behaviour.Gameplay;

/// <summary>A component of a level. The level's starter gives itself to it before the level begins.</summary>
public abstract class BaseFarmComponent : BaseGameComponent<FarmStarter>;
