namespace Tillory.Tutorial;

/// <summary>Marks an object that lessons can point at.</summary>
public sealed class TutorialTarget : GameComponent
{
    private static readonly List<TutorialTarget> Working = [];

    public static IReadOnlyList<TutorialTarget> Instances => Working;

    public TutorialHoleTargetType Target { get; init; } = TutorialHoleTargetType.Unknown;

    /// <summary>Which one of them.</summary>
    public string TargetParam { get; init; } = "";

    protected override void OnEnabled() => Working.Add(this);

    protected override void OnDisabled() => Working.Remove(this);
}
