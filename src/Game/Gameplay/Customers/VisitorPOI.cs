namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets the farmer serve the customer of a seat, with both hands if both hold what is wanted.</summary>
public sealed class VisitorPOI : BaseFarmerPOI
{
    private DishHelper _dishes = null!;

    public required VisitorPlace VisitorPlace { get; init; }

    public override bool Use(Farmer farmer) =>
        VisitorPlace.Visitor is { } visitor && farmer.ApplyBothHands((dish, hand) => visitor.TryApply(dish, hand, _dishes));

    protected override void InitSpecific(Level level) => _dishes = level.DishHelper;
}
