namespace Tillory.Behaviour.Gameplay;

/// <summary>Somebody sits there who still wants something.</summary>
public sealed class VisitorPlaceActiveClickCondition : BaseClickCondition
{
    public required VisitorPlace VisitorPlace { get; init; }

    public override bool Check() => VisitorPlace.IsVisitorActive;
}
