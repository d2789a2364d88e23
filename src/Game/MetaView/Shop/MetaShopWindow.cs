using System.Numerics;

namespace Tillory.MetaView;

/// <summary>
/// Everything that can be built in the town, and what lies in storage. Nothing is paid here: the player takes it to the town, and pays when it stands.
/// </summary>
[WindowContent(WindowContentType.Meta)]
public sealed class MetaShopWindow : BaseWindow
{
    /// <summary>So few cards stand in the middle of their sheet, and larger than many do.</summary>
    private const int Few = 3;

    private const float ScaleOfFew = 1.34f;

    private readonly List<MetaShopWindowObjectItem> _objectItems = [];
    private Border _usualPadding;
    private Vector2 _usualSpacing;
    private BaseWindowsHelper _windows = null!;
    private MetaObjectShopCategoryType _curShownCategoryType;

    public required List<MetaCategorySetup> CategorySetups { get; init; }

    /// <summary>Scrolls the cards.</summary>
    public required ScrollView List { get; init; }

    /// <summary>The cards.</summary>
    public required GridLayout Grid { get; init; }

    /// <summary>Tells how things come into storage, while there are none.</summary>
    public required Node NothingStored { get; init; }

    /// <summary>Makes a card. They are used again for every shelf.</summary>
    public required Template ObjectItem { get; init; }

    /// <summary>The player's materials.</summary>
    public required List<MetaShopWindowCollectibleItem> CollectibleItems { get; init; }

    public required MetaShopWindowBuyCollectiblesModule BuyCollectiblesModule { get; init; }

    public IReadOnlyList<MetaShopWindowObjectItem> ObjectItems => _objectItems;
    public MetaCommonComponents Town { get; private set; } = null!;

    private MetaController Meta => Town.MetaController;

    /// <summary>The same window is shown again and again, and keeps how it was left.</summary>
    protected override void OnCreated() => (_usualPadding, _usualSpacing) = (Grid.Padding, Grid.Spacing);

    public void Init(MetaCommonComponents town, BaseWindowsHelper windows)
    {
        Town = town;
        _windows = windows;
        BuyCollectiblesModule.Init(this, windows);
        foreach (MetaCategorySetup category in CategorySetups)
        {
            category.HasNewItems = HasNewItems(category.CategoryType);
            Listen(category.ShowCategoryButton, () => ShowCategory(category.CategoryType));
        }
        InitCollectibleItems();
        ShowCategory(GetFirstCategory());
        windows.CommonUi?.SoftView.SetForceOnTop(this, true);
        Controller.Show();
    }

    public override void Deinit()
    {
        HideCategory();
        BuyCollectiblesModule.Deinit();
        _windows.CommonUi?.SoftView.SetForceOnTop(this, false);
    }

    /// <summary>The player's materials and the cards lie where they belong again.</summary>
    public void ResetSorting()
    {
        foreach (MetaShopWindowCollectibleItem item in CollectibleItems) item.ResetSorting();
        foreach (MetaShopWindowObjectItem item in _objectItems) item.ResetSorting();
    }

    public void SetCollectibleItemOnTop(CollectibleType type)
    {
        if (CollectibleItems.Find(item => item.CollectibleType == type) is { } found) found.SetOnTop();
        else Log.TraceErrorFormat(FarmLogTag.Behaviour, "No CollectibleItem for collectible '{0}'", type.ConvertToString());
    }

    private void ShowCategory(MetaObjectShopCategoryType type)
    {
        if (type == _curShownCategoryType) return;
        HideCategory();
        _curShownCategoryType = type;
        ShowItems(GetObjectTypes(type));
        List.VerticalPosition = 1;
        List.StopMovement();
        if (CategorySetups.Find(setup => setup.CategoryType == type) is not { } category)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, "No MetaCategorySetup for category type '{0}'", type);
            return;
        }
        category.IsShown = true;
        category.HasNewItems = false;
        if (type != MetaObjectShopCategoryType.Inventory) Meta.SetObjectShopCategoryUnlockShown(type);
    }

    private void HideCategory()
    {
        foreach (MetaCategorySetup category in CategorySetups) category.IsShown = false;
        foreach (MetaShopWindowObjectItem item in _objectItems) item.Deinit();
        _curShownCategoryType = MetaObjectShopCategoryType.Unknown;
    }

    private void ShowItems(IEnumerable<string> types)
    {
        int used = 0;
        foreach (string type in types)
        {
            if (used == _objectItems.Count) _objectItems.Add(ObjectItem.Create(List.Content!).Get<MetaShopWindowObjectItem>()!);
            _objectItems[used++].Init(type, this, _windows);
        }
        NothingStored.Active = used == 0;
        Arrange(isFew: used <= Few);
    }

    private void Arrange(bool isFew)
    {
        foreach (MetaShopWindowObjectItem item in _objectItems) item.Node.LocalScale = new Vector2(isFew ? ScaleOfFew : 1);
        float above = (List.Node.Rect!.Size.Y - Grid.Cell.Y) / 2;
        Grid.Align = isFew ? ChildAlign.UpperCenter : ChildAlign.UpperLeft;
        Grid.Padding = isFew ? _usualPadding with { Top = above, Bottom = above } : _usualPadding;
        Grid.Spacing = isFew ? _usualSpacing with { X = _usualSpacing.X + Grid.Cell.X * (ScaleOfFew - 1) } : _usualSpacing;
    }

    private IEnumerable<string> GetObjectTypes(MetaObjectShopCategoryType category)
    {
        IEnumerable<PurchasableMetaObjectInfo> infos = category == MetaObjectShopCategoryType.Inventory
            ? Meta.GetStoredObjectInfos()
            : Meta.GetObjectInfosForShopCategory(category) ?? [];
        if (category == MetaObjectShopCategoryType.Decor) infos = infos.Where(IsSoldOrOwned);
        IEnumerable<string> types = infos.Select(static info => info.Type);
        return category == MetaObjectShopCategoryType.Road ? types.Prepend(MetaShopWindowObjectItem.RoadRemovalType) : types;
    }

    /// <summary>Some decoration can only be had as a gift.</summary>
    private bool IsSoldOrOwned(PurchasableMetaObjectInfo info)
    {
        if (info is MetaDecorInfo decor) return decor.CanBuy || Meta.GetStoredObjectAmount(info.Type) > 0;
        Log.TraceErrorFormat(FarmLogTag.Behaviour, "MetaDecorInfo expected for object type '{0}'", info.Type);
        return false;
    }

    private bool HasNewItems(MetaObjectShopCategoryType category) => category != MetaObjectShopCategoryType.Inventory
        && Meta.GetObjectInfosForShopCategory(category)?.Any(info => Meta.IsObjectUnlocked(info) && !Meta.IsObjectUnlockShown(info)) == true;

    /// <summary>The lesson about markets begins among them; else the player sees what is new.</summary>
    private MetaObjectShopCategoryType GetFirstCategory()
    {
        if (RunningLesson.Is(ManuallyStartedTutorialNames.MetaMarketBuilding)) return MetaObjectShopCategoryType.Social;
        return CategorySetups.Find(static category => category.HasNewItems)?.CategoryType ?? MetaObjectShopCategoryType.Road;
    }

    private void InitCollectibleItems()
    {
        CollectibleType[] types =
        [
            .. BaseEnumFactory<CollectibleType>.GetValues().Where(static type => type != CollectibleType.Unknown)
                .OrderBy(CollectibleTypeHelper.GetCollectibleVisualOrder),
        ];
        if (types.Length > CollectibleItems.Count) Log.TraceErrorFormat(FarmLogTag.Behaviour, "Not enough CollectibleItems, need '{0}'", types.Length);
        foreach ((int i, MetaShopWindowCollectibleItem item) in CollectibleItems.Index())
        {
            if (i < types.Length) item.Init(types[i], Town.State.CollectiblesController, Town.State.SpriteSetupController);
            else item.Node.Active = false;
        }
    }
}
