/*
 * Shows one material's icon and amount as they are when Init is called; it does not follow later
 * changes, so MetaBarnView calls Init before each showing.
 */
namespace Tillory.Common.Meta;

/// <summary>How much of one building material there is.</summary>
public sealed class MetaBarnCollectibleView : GameComponent
{
    public required Image CollectibleIcon { get; init; }
    public required Label AmountText { get; init; }

    public void Init(CollectibleType type, int amount, SpriteSetupController sprites)
    {
        CollectibleIcon.Sprite = sprites.MetaCollectiblesSpriteSetup?.GetCollectibleSprite(type);
        AmountText.Text = $"{amount}";
    }
}
