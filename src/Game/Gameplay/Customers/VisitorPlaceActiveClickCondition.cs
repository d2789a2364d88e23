namespace Tillory.Behaviour.Gameplay;

/// <summary>Somebody sits there who still wants something.</summary>
public sealed class VisitorPlaceActiveClickCondition : BaseClickCondition
{
    public required VisitorPlace VisitorPlace { get; init; }

    /// <summary>Somebody is about to sit down.</summary>
    public override bool IsTooEarly => VisitorPlace.Visitor is { IsActive: false, IsLeaving: false };

    public override bool Check() => VisitorPlace.IsVisitorActive;
}
