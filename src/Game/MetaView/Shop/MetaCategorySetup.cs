namespace Tillory.MetaView;

/// <summary>A tab of the town's shop.</summary>
public sealed class MetaCategorySetup : GameComponent
{
    public MetaObjectShopCategoryType CategoryType { get; init; }
    public required Button ShowCategoryButton { get; init; }

    /// <summary>Covers the tab while its shelf is shown.</summary>
    public required Node CategoryActiveRoot { get; init; }

    public required Node NewItemsIndicator { get; init; }

    public bool IsShown { set => CategoryActiveRoot.Active = value; }

    /// <summary>The player may build something there that they have not seen yet.</summary>
    public bool HasNewItems { get; set => NewItemsIndicator.Active = field = value; }
}
