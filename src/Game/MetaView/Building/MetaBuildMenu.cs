using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>The panel with which the player ends what they build. It slides in when building begins and out again at its end.</summary>
public sealed class MetaBuildMenu : BaseTownComponent, IUpdate
{
    private const string DrawingHintTextId = "Meta.MetaBuildMenu.DrawingHint", ClearingHintTextId = "Meta.MetaBuildMenu.ClearingHint";

    private MetaCommonComponents? _town;
    private Motion? _moveAnim;
    private bool _isShown;

    /// <summary>Seconds for the whole way.</summary>
    public float MenuMoveTime { get; init; } = 1;

    /// <summary>The panel, below the object of this component.</summary>
    public required Node MenuRoot { get; init; }

    /// <summary>An empty object where the panel stands when it is shown.</summary>
    public required Node MenuShowPositionTransform { get; init; }

    /// <inheritdoc cref="MenuShowPositionTransform"/>
    public required Node MenuHidePositionTransform { get; init; }

    /// <summary>Holds the picture of the road that is being drawn.</summary>
    public required Node ObjectIconRoot { get; init; }

    public required Image ObjectIconImage { get; init; }

    /// <summary>Tells how roads are drawn and cleared.</summary>
    public required Node Hint { get; init; }

    public required LocaleTextDynamic HintText { get; init; }

    public required Button CancelButton { get; init; }
    public required Button StoreButton { get; init; }

    /// <summary>The button and its name.</summary>
    public required Node StoreButtonRoot { get; init; }

    public required Button FlipButton { get; init; }

    /// <inheritdoc cref="StoreButtonRoot"/>
    public required Node FlipButtonRoot { get; init; }

    public required Button AcceptButton { get; init; }
    public required Node EnabledAcceptButtonRoot { get; init; }

    /// <summary>In its place while what is in the hand cannot stay where it is.</summary>
    public required Node DisabledAcceptButtonRoot { get; init; }

    private MetaBuildManager Building => _town!.BuildManager;

    public void Update()
    {
        if (_isShown) ShowWhetherItFits();
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        MenuRoot.Active = false;
        MenuRoot.AddRect().AnchoredPosition = PlaceOf(MenuHidePositionTransform);
        StoreButton.Interactable = town.MetaController.IsShopUnlocked;
        Listen(CancelButton, OnCancelClick);
        Listen(StoreButton, OnStoreClick);
        Listen(FlipButton, OnFlipClick);
        Listen(AcceptButton, OnAcceptClick);
        Listen(town.BuildManager.OnCurModeChanged, OnModeChanged);
        OnModeChanged(town.BuildManager.CurMode);
    }

    private static Vector2 PlaceOf(Node node) => node.AddRect().AnchoredPosition;

    private void OnCancelClick()
    {
        // Whoever gives up a building gives up the lesson about it.
        if (RunningLesson.CurTutorialName is ManuallyStartedTutorialNames.MetaWheatFieldRestoration or ManuallyStartedTutorialNames.MetaMarketBuilding)
            EventManager.Fire(new TutorialGivenUp());
        Building.TryFinishPlacingFromMenu(false);
    }

    /// <summary>The button still takes taps while it leaves with the panel.</summary>
    private void OnFlipClick()
    {
        if (Building.CanFlip) Building.TryToggleFlip();
    }

    private void OnAcceptClick()
    {
        // Whoever has held a building for long need not learn how to hurry the builders: they are done.
        if (RunningLesson.Is(ManuallyStartedTutorialNames.MetaMarketBuilding) && Building.MetaObjectPlacer.SelectedState is { IsBuildingComplete: true })
            EventManager.Fire(new TutorialGivenUp());
        Building.TryFinishPlacingFromMenu(true);
    }

    private void OnStoreClick()
    {
        if (!RunningLesson.IsActive) Building.TryStoreSelectedObject();
    }

    private void OnModeChanged(MetaBuildManager.Mode mode)
    {
        if (mode != MetaBuildManager.Mode.Idle) GiveUpOtherLesson();
        if (_isShown != (mode != MetaBuildManager.Mode.Idle)) Slide(!_isShown);
        if (!_isShown) return;
        FlipButtonRoot.Active = Building.CanFlip;
        StoreButtonRoot.Active = Building.IsModifyingBuilding && Building.MetaObjectPlacer.SelectedState!.IsBuildingComplete;
        ObjectIconRoot.Active = Building.IsPlacingRoad;
        Hint.Active = Building.IsPlacingRoad || Building.IsRemovingRoad;
        HintText.SetText(Building.IsPlacingRoad ? DrawingHintTextId : ClearingHintTextId);
        if (Building.IsPlacingRoad) ObjectIconImage.Sprite = _town!.Templates.GetMetaShopIcon(Building.CurPlacingObjectType);
        ShowWhetherItFits();
    }

    /// <summary>A lesson points at something in the shop, and the player has taken something else.</summary>
    private void GiveUpOtherLesson()
    {
        if (RunningLesson.Step?.Holes.Find(static hole => hole.Target == TutorialHoleTargetType.MetaShopWindowItem) is { } wanted
            && wanted.TargetParam != Building.CurPlacingObjectType)
        {
            EventManager.Fire(new TutorialGivenUp());
        }
    }

    private void ShowWhetherItFits()
    {
        bool fits = !Building.CanFlip || Building.CanFinishPlacing;
        EnabledAcceptButtonRoot.Active = fits;
        DisabledAcceptButtonRoot.Active = !fits;
    }

    /// <summary>Turned round on its way, the panel needs no longer back than it took so far.</summary>
    private void Slide(bool isShown)
    {
        _isShown = isShown;
        _moveAnim?.Kill();
        MenuRoot.Active = true;
        Vector2 shown = PlaceOf(MenuShowPositionTransform), hidden = PlaceOf(MenuHidePositionTransform), end = isShown ? shown : hidden;
        float share = Vector2.Distance(PlaceOf(MenuRoot), end) / Vector2.Distance(shown, hidden);
        _moveAnim = MenuRoot.AddRect().MoveTo(end, MenuMoveTime * share);
        if (!isShown) _moveAnim.OnDone(() => MenuRoot.Active = false);
    }
}
