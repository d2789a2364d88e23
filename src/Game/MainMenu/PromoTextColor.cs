namespace Tillory.MainMenu;

/// <summary>What can be read on the pictures of one of our other games.</summary>
public sealed class PromoTextColor
{
    public string PromoProject { get; init; } = "";
    public Color Color { get; init; }

    /// <summary>The first colour is for games that are not listed.</summary>
    public static Color Find(List<PromoTextColor> colors, PublicPromoInfo promo) =>
        (colors.Find(color => color.PromoProject == promo.PromoProject) ?? colors[0]).Color;
}
