namespace Tillory.MainMenu;

/// <summary>What can be read on the pictures of one of our other games.</summary>
public sealed class CustomPromoResourcesContainer
{
    public string PromoProject { get; init; } = "";
    public Color PromoTextColor { get; init; }

    /// <summary>The first colour is for games that are not listed.</summary>
    public static Color Find(List<CustomPromoResourcesContainer> colors, PublicPromoInfo promo) =>
        (colors.Find(color => color.PromoProject == promo.PromoProject) ?? colors[0]).PromoTextColor;
}
