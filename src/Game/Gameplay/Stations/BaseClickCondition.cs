namespace Tillory.Behaviour.Gameplay;

/// <summary>Decides whether a tap on a station is of any use.</summary>
public abstract class BaseClickCondition : BaseFarmComponent
{
    public abstract bool Check();

    protected override void InitInternal(Level level) { }
}
