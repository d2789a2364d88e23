namespace Tillory.Behaviour.Gameplay;

/// <summary>What a machine's figure does from the moment something is put in until that is burnt. A stage that is not named shows nothing.</summary>
public abstract class BaseAnimContainer<TDesc> where TDesc : CookingSkeletonAnimDesc
{
    public TDesc? CookingAnim { get; init; }
    public TDesc? ReadyAnim { get; init; }
    public TDesc? OvercookingAnim { get; init; }
    public TDesc? PerishedAnim { get; init; }

    public IEnumerable<TDesc> All => new[] { CookingAnim, ReadyAnim, OvercookingAnim, PerishedAnim }.OfType<TDesc>();

    public TDesc? GetAnimDesc(CookingStage stage)
    {
        switch (stage)
        {
            case CookingStage.Cooking: return CookingAnim;
            case CookingStage.Ready: return ReadyAnim;
            case CookingStage.Overcooking: return OvercookingAnim;
            case CookingStage.Perished: return PerishedAnim;
            default:
                Log.TraceErrorFormat(FarmLogTag.Behaviour, "Unsupported cooking stage '{0}'", stage.ConvertToString());
                return null;
        }
    }
}
