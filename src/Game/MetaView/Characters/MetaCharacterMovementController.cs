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

    /// <summary>What is carried, seen from behind it is hidden by whoever carries it.</summary>
    public required Node ResourceRoot { get; init; }

    [AnimationName(nameof(Front))] public string WalkAnimationName { get; init; } = "walk";
    [AnimationName(nameof(Front))] public string CarryAnimationName { get; init; } = "carry_walk";
    [AnimationName(nameof(Front))] public string BoredAnimationName { get; init; } = "wait";
    [AnimationName(nameof(Front))] public string SitAnimationName { get; init; } = "sit";

    /// <summary>One of them, by chance, for who stands.</summary>
    [AnimationName(nameof(Front))] public List<string> IdleAnimationNames { get; init; } = ["idle", "wait"];

    public void Show(RuntimeMetaActiveCharacterState state)
    {
        bool hasTurned = !state.NextCoords.IsEmpty && Turn(IsoGrid.GridToCart(state.NextCoords) - IsoGrid.GridToCart(state.CurCoords));
        string wanted = state.IsMoving ? state.TransferResourceType.Length > 0 ? CarryAnimationName : WalkAnimationName
            : state.IsBeingInCafe ? SitAnimationName
            : state.IsDead ? BoredAnimationName : "";
        if (wanted == _shown && !hasTurned) return;
        _shown = wanted;
        Figure.Player.Play(wanted.Length > 0 ? wanted : IdleAnimationNames[Chance.Looks.Next(IdleAnimationNames.Count)], loop: true);
    }

    /// <summary>False when the figure looks there already.</summary>
    private bool Turn(Vector2 way)
    {
        if (way == Vector2.Zero) return false;
        Figure.Player.IsMirrored = way.X > 0;
        FigureData figure = way.Y < 0 ? Front : Back;
        if (Figure.Figure == figure) return false;
        Figure.Figure = figure;
        ResourceRoot.LocalPosition = ResourceRoot.LocalPosition with { Z = way.Y < 0 ? -1 : 1 };
        return true;
    }
}
