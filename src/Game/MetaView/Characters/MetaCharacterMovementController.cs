using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Lets a figure of the town do what its character does, and look where it goes. Figures are drawn looking to the left.</summary>
public sealed class MetaCharacterMovementController : GameComponent
{
    private string _shown = "";

    public required FigureView Figure { get; init; }

    /// <summary>For who comes towards the player.</summary>
    public required FigureData Front { get; init; }

    /// <summary>For who goes away.</summary>
    public required FigureData Back { get; init; }

    /// <summary>What they carry. Seen from behind they hide it.</summary>
    public required Node ResourceRoot { get; init; }

    [AnimationName(nameof(Front))] public string WalkAnimationName { get; init; } = "walk";
    [AnimationName(nameof(Front))] public string CarryAnimationName { get; init; } = "carry_walk";

    /// <summary>For guests of a café.</summary>
    [AnimationName(nameof(Front))] public string HappyAnimationName { get; init; } = "sit";

    /// <summary>One of them, by chance, for anyone who stands.</summary>
    [AnimationName(nameof(Front)), NotNullOrEmptyCollection] public List<string> IdleAnimationNames { get; init; } = ["idle", "wait"];

    public void Show(RuntimeMetaActiveCharacterState state, RoadWalk walk)
    {
        Figure.TimeScale = MetaController.MetaGameplaySpeed;
        bool isOther = LookAlong(state, walk) | Changes(ref _shown, GetMood(state, walk));
        if (isOther) Figure.Player.Play(_shown.Length > 0 ? _shown : IdleAnimationNames[Chance.Looks.Next(IdleAnimationNames.Count)], loop: true);
    }

    /// <summary>Empty for anyone who only stands there.</summary>
    private string GetMood(RuntimeMetaActiveCharacterState state, RoadWalk walk)
    {
        if (state.IsBeingInCafe) return HappyAnimationName;
        if (!walk.IsWalking) return "";
        return state.TransferResourceType.Length > 0 ? CarryAnimationName : WalkAnimationName;
    }

    /// <summary>True when the player sees another side of them now.</summary>
    private bool LookAlong(RuntimeMetaActiveCharacterState state, RoadWalk walk)
    {
        // A seat says itself where its guest looks.
        if (state.IsBeingInCafe) return Turn(isComing: true, isMirrored: false);
        if (walk.Look == Vector2.Zero) return false;
        Vector3 rotation = MetaRotationHelper.GetRotation(IsoGrid.GridToCart(walk.Place), IsoGrid.GridToCart(walk.Place + walk.Look));
        return Turn(MetaRotationHelper.IsFront(rotation), MetaRotationHelper.IsMirrored(rotation));
    }

    private bool Turn(bool isComing, bool isMirrored)
    {
        Figure.Player.IsMirrored = isMirrored;
        FigureData side = isComing ? Front : Back;
        if (Figure.Figure == side) return false;
        Figure.Figure = side;
        ResourceRoot.LocalPosition = ResourceRoot.LocalPosition with { Z = isComing ? -1 : 1 };
        return true;
    }
}
