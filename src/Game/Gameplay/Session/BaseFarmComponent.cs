namespace Tillory.Behaviour.Gameplay;

/// <summary>A component of a kitchen. It is given the level before that begins.</summary>
public abstract class BaseFarmComponent : BaseGameComponent<Level>;
