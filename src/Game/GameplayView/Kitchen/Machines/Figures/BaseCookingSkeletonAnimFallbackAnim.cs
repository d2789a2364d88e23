namespace Tillory.Behaviour.Gameplay;

/// <summary>What a machine's figure does while nothing is in the machine.</summary>
public class BaseCookingSkeletonAnimFallbackAnim
{
    public CookingSkeletonAnimDesc? IdleAnim { get; init; }
}
