/*
 * Turns one object type into a shop card. Init keeps the window, hides the parts that depend on
 * the card's state and hands road removal and ordinary objects to separate methods. For an object,
 * ShowObject picks the first state that fits: locked, owned, at its limit, road, or for sale. That
 * state switches on its own parts and, unless it is the locked one, decides what a tap does. Init
 * adds listeners, so a card in use should go through Deinit before it is filled again.
 */
namespace Tillory.MetaView;

/// <summary>A card of the town's shop: something to build, a road to draw or to clear, or something that waits in storage.</summary>
public sealed class MetaShopWindowObjectItem : WindowPart
{
    /// <summary>The card that clears roads.</summary>
    public const string RoadRemovalType = "_RoadRemoval";

    private const string RoadRemovalTitleTextId = "Meta.MetaShopWindow.RoadRemoval.Title";
    private const string LockedTextTemplateId = "Meta.MetaShopWindow.Locked", LimitExceededTextId = "Meta.MetaShopWindow.LimitExceeded";
    private const string RoomTextId = "Meta.MetaShopWindow.Room";

    /// <summary>
    /// Null until Init. Town, State and Meta all go through it, so none of them can be read
    /// earlier.
    /// </summary>
    private MetaShopWindow _window = null!;
    private BaseWindowsHelper _windows = null!;

    public required Canvas Canvas { get; init; }
    public required Button Button { get; init; }
    public required Image Background { get; init; }
    public required Sprite OpenBackground { get; init; }
    public required Sprite LockedBackground { get; init; }
    public required LocaleTextDynamic NameText { get; init; }
    public required Image IconImage { get; init; }

    /// <summary>How many more may stand in the town.</summary>
    public required Node AmountLimitRoot { get; init; }

    public required LocaleTextDynamic AmountLimitText { get; init; }

    public required Node ItemAvailableRoot { get; init; }
    public required MetaShopWindowPricePart ItemAvailableSoftPricePart { get; init; }
    public required List<MetaShopWindowPricePart> ItemAvailablePriceParts { get; init; }

    public required Node ItemRoadInstallTextRoot { get; init; }
    public required Node ItemRoadRemovalTextRoot { get; init; }
    public required Sprite ItemRoadRemovalSprite { get; init; }

    /// <summary>The player has not come far enough.</summary>
    public required Node LockRoot { get; init; }

    /// <summary>What it takes to build one.</summary>
    public required LocaleTextDynamic ItemLockedText { get; init; }

    public required Node ItemOwnedRoot { get; init; }
    public required Label ItemOwnedAmountText { get; init; }

    /// <summary>Empty while the card is not shown.</summary>
    public string ObjectType { get; private set; } = "";

    private MetaCommonComponents Town => _window.Town;
    private GameState State => Town.State;
    private MetaController Meta => Town.MetaController;

    public void Init(string type, MetaShopWindow window, BaseWindowsHelper windows)
    {
        ObjectType = type;
        _window = window;
        _windows = windows;
        // The Show methods only switch parts on, so whatever an earlier type left visible has to
        // go first. ItemLockedText is listed beside LockRoot because the limit state shows the
        // text without the lock.
        foreach (Node part in (Node[])
            [AmountLimitRoot, ItemAvailableRoot, ItemRoadInstallTextRoot, ItemRoadRemovalTextRoot, LockRoot, ItemLockedText.Node, ItemOwnedRoot])
        {
            part.Active = false;
        }
        // Road removal has no object info to show, so it is told apart before the lookup.
        if (type == RoadRemovalType) ShowRoadRemoval();
        else if (Meta.GetObjectInfo(type) is { } info) ShowObject(info);
        Node.Active = true;
    }

    public void Deinit()
    {
        StopListening();
        // Undoes SetOnTop, which would otherwise leave the next use of this card raised and its
        // button dead.
        ResetSorting();
        ObjectType = "";
        Node.Active = false;
    }

    public void SetOnTop()
    {
        Canvas.Lift();
        // A raised card can't be tapped again until ResetSorting.
        Button.Interactable = false;
    }

    public void ResetSorting()
    {
        Canvas.OwnSorting = false;
        Button.Interactable = true;
    }

    private void ShowRoadRemoval()
    {
        Background.Sprite = OpenBackground;
        NameText.SetText(RoadRemovalTitleTextId);
        IconImage.Sprite = ItemRoadRemovalSprite;
        ItemRoadRemovalTextRoot.Active = true;
        Listen(Button, () => CloseIf(Town.BuildManager.StartRemovingRoads()));
    }

    private void ShowObject(PurchasableMetaObjectInfo info)
    {
        // Owned counts copies in storage, not those standing in the town; the limit is the one for
        // the next level.
        int owned = Meta.GetStoredObjectAmount(info.Type), limit = Meta.GetObjectBuildLimit(info.Type, State.ProgressController.NextLevelId);
        // Levels lock what can be bought, not what the player has.
        bool isUnlocked = owned > 0 || Meta.IsObjectUnlocked(info);
        int built = Town.Grid.PlacedStates.Values.Count(placed => placed.Type == info.Type);
        // A limit below 1 never counts as reached. With a limit of 3, the third placed copy makes
        // this true.
        bool isAtLimit = limit >= 1 && built >= limit;
        NameText.SetText(string.Format(null, MetaController.ItemTypeTextIdTemplate, info.Type));
        IconImage.Sprite = Town.Templates.GetMetaShopIcon(info.Type);
        // The room left shows only while there is some and the limit is below NoLimitAnyMore. With
        // a limit of 3 and 1 built, the text gets 2.
        AmountLimitRoot.Active = isUnlocked && built < limit && limit < MetaController.NoLimitAnyMore;
        AmountLimitText.SetTextFormat(RoomTextId, limit - built);
        // Stored copies keep the card open even at the limit, in step with the order below, where
        // owned is asked before the limit.
        Background.Sprite = isUnlocked && (owned > 0 || !isAtLimit) ? OpenBackground : LockedBackground;
        if (!isUnlocked) ShowLocked(info);
        else if (owned > 0) ShowOwned(owned);
        else if (isAtLimit) ShowLimit();
        else if (Meta.IsObjectRoad(info.Type)) ShowRoad();
        else ShowAvailable(info.PriceInfo);
    }

    private void ShowLocked(PurchasableMetaObjectInfo info)
    {
        // No listener is put on the button here, so a tap on a locked card starts nothing from
        // this class.
        LockRoot.Active = ItemLockedText.Node.Active = true;
        // An object without an unlock level shows dashes in place of the number.
        ItemLockedText.SetTextFormat(LockedTextTemplateId, info.UnlockLevelId is { } level ? level.GlobalIndex : "---");
    }

    private void ShowOwned(int amount)
    {
        ItemOwnedRoot.Active = true;
        ItemOwnedAmountText.Text = $"{amount}";
        // Roads and buildings start through different calls; the flag tells the build manager that
        // the building comes from storage and is not a new purchase.
        Listen(Button, () => CloseIf(Meta.IsObjectRoad(ObjectType)
            ? Town.BuildManager.StartPlacingRoad(ObjectType)
            : Town.BuildManager.StartPlacingBuilding(ObjectType, isPlacingStoredBuilding: true)));
    }

    /// <summary>More of them may be built when the town has grown.</summary>
    private void ShowLimit()
    {
        ItemLockedText.Node.Active = true;
        // The text shows the level found plus one, so a result of 4 reads as 5.
        ItemLockedText.SetTextFormat(LimitExceededTextId, Meta.GetObjectNextBuildLimitIncreaseMetaLevel(ObjectType) + 1);
        Listen(Button, Town.Windows.TryShowMetaProgressRewardWindow);
    }

    private void ShowRoad()
    {
        ItemRoadInstallTextRoot.Active = true;
        Listen(Button, () => CloseIf(Town.BuildManager.StartPlacingRoad(ObjectType)));
    }

    private void ShowAvailable(MetaObjectPriceInfo price)
    {
        ItemAvailableRoot.Active = true;
        UpdatePrice(price);
        // Both money and materials can change while the card is visible, and either may alter the
        // colour or the count of a price, so any change redraws the whole price.
        Listen(State.CollectiblesController.OnCollectibleAmountChanged, _ => UpdatePrice(price));
        Listen<BalanceChanged>(_ => UpdatePrice(price));
        Listen(Button, () => OnAvailableClick(price));
    }

    private void UpdatePrice(MetaObjectPriceInfo price)
    {
        // A price of 0 hides the money part instead of showing a zero.
        if (price.Soft > 0) ItemAvailableSoftPricePart.InitSoft(MetaPricePart.OfSoft(price.Soft, State.SpriteSetupController, State.BalanceController));
        else ItemAvailableSoftPricePart.InitDisabled();
        List<MetaObjectCollectiblePriceInfo> parts = price.CollectiblePriceInfos;
        // Materials beyond the available parts are logged and not drawn. CanBuy still gets the
        // whole price, so they count when the player taps.
        if (parts.Count > ItemAvailablePriceParts.Count)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, "Not enough ItemAvailablePriceParts for object '{0}', need '{1}'", ObjectType, parts.Count);
        foreach ((int i, MetaShopWindowPricePart part) in ItemAvailablePriceParts.Index())
        {
            // With 2 materials and 3 parts, the first two are filled and the third is hidden,
            // which also clears what an earlier price left there.
            if (i < parts.Count) part.Init(MetaPricePart.Of(parts[i], State.SpriteSetupController, State.CollectiblesController));
            else part.InitDisabled();
        }
    }

    /// <summary>Whoever lacks money is led to where there is some, whoever lacks only materials can buy them here.</summary>
    private void OnAvailableClick(MetaObjectPriceInfo price)
    {
        if (MetaObjectPriceHelper.CanBuy(price, State.BalanceController, State.CollectiblesController))
        {
            CloseIf(Town.BuildManager.StartPlacingBuilding(ObjectType, isPlacingStoredBuilding: false));
            return;
        }
        // Money is asked about first: a player who lacks both money and materials goes to the
        // money shop, and the module below opens only when the money suffices.
        if (!State.BalanceController.IsEnoughSoft(price.Soft))
        {
            _windows.TryShowShopWindow(hideOnPurchaseSuccess: false);
            return;
        }
        // Raises this card and turns its button off while the player is offered the missing
        // materials.
        SetOnTop();
        _window.BuyCollectiblesModule.Show(price);
    }

    private void CloseIf(bool hasBegun)
    {
        // When the build manager refuses to start, the window stays open and the player can choose
        // again.
        if (hasBegun) _window.OnHide();
    }
}
