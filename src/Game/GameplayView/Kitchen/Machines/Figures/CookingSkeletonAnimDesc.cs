namespace Tillory.Behaviour.Gameplay;

/// <summary>What a machine's figure does during a stage of its work: a way in, something that goes on, an end that is timed, and a way out.</summary>
public class CookingSkeletonAnimDesc
{
    /// <summary>Another figure than the one that is there.</summary>
    public FigureData? AnimationAsset { get; init; }

    /// <summary>Another skin than the one it wears.</summary>
    public string? Skin { get; init; }

    public string InTransitionAnimationName { get; init; } = "";

    /// <summary>One goes on and on; several take turns.</summary>
    public List<string> MainAnimationNames { get; init; } = [];

    /// <summary>Ends together with the stage. Without a main animation the figure stands at its beginning until then.</summary>
    public string FinisherAnimationName { get; init; } = "";

    public string OutTransitionAnimationName { get; init; } = "";

    /// <summary>Goes as fast or slow as it takes to fill the stage together with the others.</summary>
    public string AnimationToScale { get; init; } = "";

    /// <summary>Without a main animation nothing is seen.</summary>
    public bool DisableOnMain { get; init; }

    /// <summary>The only main animation plays once.</summary>
    public bool IgnoreMainLoop { get; init; }

    /// <summary>What comes next begins from the last pose of what is playing then.</summary>
    public bool ForceCompleteOnChange { get; init; }

    public BaseSkeletonAnimAction? InTransitionStartAction { get; init; }

    /// <summary>Only for a single main animation.</summary>
    public BaseSkeletonAnimAction? MainAnimationsStartAction { get; init; }

    public BaseSkeletonAnimAction? FinisherStartAction { get; init; }

    /// <summary>All that it names.</summary>
    public IEnumerable<string> AnimationNames =>
        new[] { InTransitionAnimationName, FinisherAnimationName, OutTransitionAnimationName }.Concat(MainAnimationNames).Where(static name => name.Length > 0);
}
