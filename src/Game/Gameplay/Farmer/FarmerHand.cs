namespace Tillory.Behaviour.Gameplay;

/// <summary>A hand of the farmer. It holds one dish.</summary>
public sealed class FarmerHand(Farmer farmer, FarmerHandType type)
{
    public FarmerHandType Type { get; } = type;
    public Dish? Dish { get; private set; }
    public bool IsEmpty => Dish == null;
    public FarmerHand OppositeHand => Type == FarmerHandType.Left ? farmer.RightHand : farmer.LeftHand;

    /// <summary>Takes a dish, in place of the one that it holds.</summary>
    public void Take(Dish dish)
    {
        Dish = dish;
        farmer.OnHandTaken(this, dish);
    }

    public void Free()
    {
        if (IsEmpty)
        {
            Log.TraceError(FarmLogTag.Behaviour, farmer, "Hand is already free");
            return;
        }
        Dish = null;
        farmer.OnHandEmptied(this);
    }
}
