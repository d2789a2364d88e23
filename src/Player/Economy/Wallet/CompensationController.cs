namespace Tillory.Core.Controller;

/// <summary>Rewards that make up for a mistake of ours. They come with a saved game from the cloud.</summary>
public sealed class CompensationController(ISavedGame owner) : RecordController<CompensationControllerState>(owner)
{
    public override string Name => "compensations";

    public bool HasCompensations => Saved.Compensations.Count > 0;

    public IReadOnlyList<RewardInfo> GetActiveCompensations() => [.. Saved.Compensations];

    /// <summary>All were handed out.</summary>
    public void ClearCompensations()
    {
        Saved.Compensations.Clear();
        Owner.Save();
    }
}
