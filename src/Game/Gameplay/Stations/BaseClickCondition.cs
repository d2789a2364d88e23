namespace Tillory.Behaviour.Gameplay;

/// <summary>Decides whether a tap on a station is of any use.</summary>
public abstract class BaseClickCondition : BaseFarmComponent
{
    public abstract bool Check();

    /// <summary>The player sees something here, and is told that it is too early for a tap.</summary>
    public virtual bool IsTooEarly => false;

    protected override void InitInternal(Level level) { }
}
