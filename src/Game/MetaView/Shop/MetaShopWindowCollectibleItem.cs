namespace Tillory.MetaView;

/// <summary>How much the player has of a material.</summary>
public sealed class MetaShopWindowCollectibleItem : WindowPart
{
    public required Canvas Canvas { get; init; }
    public required Image Icon { get; init; }
    public required Label AmountText { get; init; }

    public CollectibleType CollectibleType { get; private set; }

    public void Init(CollectibleType type, GameState state)
    {
        CollectibleType = type;
        Icon.Sprite = state.SpriteSetupController.MetaCollectiblesSpriteSetup?.GetCollectibleSprite(type);
        AmountText.Text = $"{state.CollectiblesController.GetCollectibleAmount(type)}";
        Listen(state.CollectiblesController.OnCollectibleAmountChanged, change =>
        {
            if (change.CollectibleType == type) AmountText.Text = $"{change.Amount}";
        });
        Node.Active = true;
    }

    public void SetOnTop() => Canvas.Lift();

    public void ResetSorting() => Canvas.OwnSorting = false;
}
