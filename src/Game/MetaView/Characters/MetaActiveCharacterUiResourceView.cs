namespace Tillory.Common.Meta;

/// <summary>What a courier carries; or what a customer thinks: of the thing to buy, and on the way home of nothing but happiness.</summary>
public sealed class MetaActiveCharacterUiResourceView : GameComponent
{
    private MetaResourcesSetup? _resources;
    private string _wish = "";

    public required Node ResourceViewRoot { get; init; }
    public required SpriteView ResourceIconImage { get; init; }

    /// <summary>Null for anyone who is not paid in goods.</summary>
    public Node? BigEmotionRoot { get; init; }

    public void Init(MetaResourcesSetup resources) => _resources = resources;

    public void Show(RuntimeMetaActiveCharacterState state)
    {
        string wish = state.IsDelivering ? state.TransferResourceType : state.IsTransferring || state.IsWaitingInQueue ? state.GetRequestedResourceType() : "";
        if (BigEmotionRoot != null) BigEmotionRoot.Active = state.IsReturning && state.TransferResourceType.Length > 0;
        ResourceViewRoot.Active = wish.Length > 0;
        if (Changes(ref _wish, wish) && wish.Length > 0) ResourceIconImage.Sprite = _resources?.GetResourceIcon(wish);
    }
}
