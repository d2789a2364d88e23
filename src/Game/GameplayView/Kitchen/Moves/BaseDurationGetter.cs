namespace Tillory.Behaviour.Gameplay;

/// <summary>Says how long a <see cref="MoveAnim"/> takes, each time it begins.</summary>
public abstract class BaseDurationGetter : GameComponent
{
    /// <returns>Seconds.</returns>
    public abstract float GetDuration();
}
