namespace Tillory.Ads;

/// <summary>A reward as the config of our other games writes it.</summary>
public sealed class CrossPromoRewardDto
{
    public int Soft { get; init; }
    public List<CrossPromoBoosterRewardDto> Boosters { get; init; } = [];
}

public sealed class CrossPromoBoosterRewardDto
{
    public string Name { get; init; } = "";
    public int Count { get; init; }
}
