using Tillory.Engine;

namespace Tillory.MainMenu;

/// <summary>One of the things in a bundle, and how much of it.</summary>
public sealed class ShopItemView : GameComponent
{
    public required Image Icon { get; init; }
    public required Label AmountText { get; init; }

    public void Show(Sprite? icon, string amount) => (Icon.Sprite, AmountText.Text) = (icon, amount);
}
