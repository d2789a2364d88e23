namespace Tillory.Behaviour.Gameplay;

/// <summary>Something that happens when a machine's figure begins an animation.</summary>
public abstract class BaseSkeletonAnimAction : GameComponent
{
    public abstract void Action();
}
