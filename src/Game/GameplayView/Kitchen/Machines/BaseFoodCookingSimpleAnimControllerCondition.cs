namespace Tillory.Behaviour.Gameplay;

/// <summary>Says whether a movement plays at a machine this time.</summary>
public abstract class BaseFoodCookingSimpleAnimControllerCondition : GameComponent
{
    public abstract bool Check();
}
