namespace Tillory.Tutorial;

/// <summary>A customer who comes when a step of a lesson begins.</summary>
public sealed class ForceSpawnVisitorInfo
{
    public int SpawnStepIndex { get; init; }

    /// <summary>The customer sits there when the level begins.</summary>
    public bool SkipSpawnAnim { get; init; }

    /// <summary>The customer takes the seat of <see cref="VisitorPlaceIndex"/>, not any.</summary>
    public bool OverrideVisitorPlace { get; init; }

    /// <summary>From 0 to 3.</summary>
    public int VisitorPlaceIndex { get; init; }

    /// <summary>The customer has lost some patience already: the share that <see cref="VisitorTimerMultiplier"/> says.</summary>
    public bool OverrideVisitorTimer { get; init; }

    public float VisitorTimerMultiplier { get; init; } = 1;

    /// <summary>What the customer wants; the first order of the level when nothing is said.</summary>
    public List<TutorialLevelOrderFood> Foods { get; init; } = [];
}

/// <summary>A dish that a customer of a lesson wants.</summary>
public sealed class TutorialLevelOrderFood
{
    [FarmName] public string FarmName { get; init; } = "";
    public string BaseFoodName { get; init; } = "";
}
