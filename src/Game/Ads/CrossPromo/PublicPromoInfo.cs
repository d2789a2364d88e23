namespace Tillory.Ads;

/// <summary>One of our other games, as the player sees it. The empty record stands for none.</summary>
/// <param name="PromoProject">The game.</param>
/// <param name="RewardJson">What the player gets for it.</param>
/// <param name="Resources">The pictures by their names. Null when they are not there.</param>
public readonly record struct PublicPromoInfo(string? PromoId, string? PromoProject, string? RewardJson,
    DateTime EndDate, IReadOnlyDictionary<string, Sprite>? Resources)
{
    public bool IsPromoValid => PromoId != null;
}
