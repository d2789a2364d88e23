namespace Tillory.Tutorial;

/// <summary>Marks a cell to which a lesson can send the farmer.</summary>
public sealed class TutorialAStarCell : GameComponent
{
    private static readonly List<TutorialAStarCell> Working = [];

    public static IReadOnlyList<TutorialAStarCell> Cells => Working;

    public required string Id { get; init; }
    public required FarmAStarCell AStarCell { get; init; }

    protected override void OnEnabled() => Working.Add(this);

    protected override void OnDisabled() => Working.Remove(this);
}
