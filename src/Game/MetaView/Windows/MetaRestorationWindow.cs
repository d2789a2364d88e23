/*
 * Offers the next step of a restoration object that has not been shown as done, in one of three
 * modes: it can be restored, its level is not reached, or resources are lacking. Init picks the
 * step, fills both price lists from the same parts, wires the buttons, moves the camera and shows
 * the window. The click on restore then works with the step and price that Init kept: it pays,
 * plays the animation and records the step. The other button hides the window and opens the play
 * window for the level to play.
 */
namespace Tillory.MetaView;

/// <summary>
/// Tells what the next repair of an old building takes, and begins it. Meanwhile the camera shows the building. Whoever cannot repair it yet is led to the
/// next level, which brings what is missing.
/// </summary>
[WindowContent(WindowContentType.Meta)]
public sealed class MetaRestorationWindow : BaseWindow
{
    private const string LockedTextTemplateId = "Meta.MetaRestorationWindow.Locked";

    private MetaCommonComponents _town = null!;
    private BaseWindowsHelper _windows = null!;
    /// <summary>
    /// Chosen by Init and read again by the click, so that the step paid for is the one on display.
    /// </summary>
    private MetaRestorationStep _step;
    private MetaObjectPriceInfo _price = new();

    public enum Mode
    {
        Unknown,
        CanRestore,

        /// <summary>The player has not come far enough.</summary>
        Locked,
        LackingResources,
    }

    public required LocaleTextDynamic TitleText { get; init; }

    /// <summary>The full price.</summary>
    public required List<MetaRestorationWindowItem> PriceResourceItems { get; init; }

    public required Button RestoreButton { get; init; }

    /// <summary>Leads to the next level instead.</summary>
    public required Button NoRestoreButton { get; init; }

    public required Node LockedTextRoot { get; init; }
    public required LocaleTextDynamic LockedText { get; init; }
    public required Node LackingResourcesRoot { get; init; }

    /// <summary>What the player still needs.</summary>
    public required List<MetaRestorationWindowItem> LackingResourceItems { get; init; }

    /// <summary>Everything beside the panel.</summary>
    public required Button BackgroundButton { get; init; }

    private GameState State => _town.State;

    public void Init(string objectName, MetaCommonComponents town, BaseWindowsHelper windows)
    {
        // Comes first, because FindNextStep, GetMode and State all read the town from this field.
        _town = town;
        _windows = windows;
        // Null when the town doesn't know the object, or when each of its steps has been shown
        // already. The window is then not shown and the camera stays where it is.
        if (FindNextStep(objectName) is not { } info)
        {
            Log.TraceError(FarmLogTag.Behaviour, "_restorationObjectStepInfo is null");
            return;
        }
        // Must be set before GetMode, which takes the object's name from it.
        _step = new MetaRestorationStep(objectName, info.Name);
        _price = info.PriceInfo;
        TitleText.SetText(string.Format(null, MetaController.RestorationObjectStepTitleTextIdTemplate, objectName, info.Name));
        ShowMode(GetMode(info));
        // Filled in whatever the mode is; ShowMode decides whether it can be seen. A step without
        // an unlock level gives 0, the same value by which FindNextStep sorts it to the front.
        LockedText.SetTextFormat(LockedTextTemplateId, info.UnlockLevelId?.GlobalIndex ?? 0);
        List<MetaPricePart> parts = MetaPricePart.AllOf(_price, State.SpriteSetupController, State.BalanceController, State.CollectiblesController);
        InitPrice(PriceResourceItems, parts, static (item, part) => item.InitPrice(part));
        // With a price of 10 and 4 owned, this list says 6 while the one above says 10. A part
        // that is covered keeps its full price and gets the checkmark.
        InitPrice(LackingResourceItems, parts, static (item, part) => item.InitLacking(part));
        Listen(RestoreButton, OnRestoreClick);
        Listen(NoRestoreButton, OnNoRestoreClick);
        Listen(BackgroundButton, OnHide);
        town.MetaRestorationUnlockAnimation.CenterCamera(_step);
        Controller.Show();
    }

    public override void OnHide()
    {
        base.OnHide();
        // Undoes CenterCamera from Init. The background button and the end of a restoration both
        // come through here.
        _town.MetaRestorationUnlockAnimation.ReturnCamera();
    }

    /// <summary>The one that comes up first, in whatever order they are written.</summary>
    private MetaRestorationObjectStepInfo? FindNextStep(string objectName) => _town.MetaController.GetRestorationObjectInfo(objectName)?.StepInfos
        .OrderBy(static step => step.UnlockLevelId?.GlobalIndex ?? 0)
        .FirstOrDefault(step => !_town.MetaController.IsRestorationObjectStepUnlockShown(objectName, step.Name));

    private Mode GetMode(MetaRestorationObjectStepInfo step)
    {
        // The level is asked first, so a player who lacks both the level and the resources sees
        // Locked, not the list of what is missing.
        if (!_town.MetaController.IsRestorationObjectStepUnlocked(_step.ObjectName, step)) return Mode.Locked;
        return MetaObjectPriceHelper.CanBuy(step.PriceInfo, State.BalanceController, State.CollectiblesController) ? Mode.CanRestore : Mode.LackingResources;
    }

    private void ShowMode(Mode mode)
    {
        // Just one of the two buttons is active. Locked and LackingResources share the second one
        // and differ in the text or list beside it.
        RestoreButton.Node.Active = mode == Mode.CanRestore;
        NoRestoreButton.Node.Active = mode != Mode.CanRestore;
        LockedTextRoot.Active = mode == Mode.Locked;
        LackingResourcesRoot.Active = mode == Mode.LackingResources;
    }

    private static void InitPrice(List<MetaRestorationWindowItem> items, List<MetaPricePart> parts, Action<MetaRestorationWindowItem, MetaPricePart> init)
    {
        // The items are fixed in the template and none are added here. With 4 parts and 3 items
        // the fourth part is left out, and only the log tells of it.
        if (parts.Count > items.Count) Log.TraceErrorFormat(FarmLogTag.Behaviour, "Not enough MetaRestorationWindowItems, need at least '{0}'", parts.Count);
        foreach ((int i, MetaRestorationWindowItem item) in items.Index())
        {
            // With 2 parts and 3 items the third is switched off, so it doesn't keep its template
            // content.
            if (i < parts.Count) init(item, parts[i]);
            else item.InitDisabled();
        }
    }

    private void OnRestoreClick()
    {
        // One save holds both, the repaired building and what was paid for it.
        using (State.BeginUnsaveGroup(saveAnyways: true))
        {
            // Checks and pays in one call, whatever mode the window showed. If it fails, the step
            // is not recorded and no animation plays, so the same step is offered next time.
            if (!MetaObjectPriceHelper.TryBuy(_price, State.BalanceController, State.CollectiblesController, "meta"))
            {
                Log.TraceError(FarmLogTag.Behaviour, "Unexpected scenario");
                OnHide();
                return;
            }
            _town.MetaRestorationUnlockAnimation.PlayRestorationUnlockAnimation(_step);
            // From now on FindNextStep passes over this step, and the next Init offers the one
            // after it.
            _town.MetaController.SetRestorationObjectStepUnlockShown(_step.ObjectName, _step.StepName);
        }
        EventManager.Fire<IAnalyticsEvent>(new MetaRestorationObjectStepUnlockShown(_step.StepName));
        OnHide();
    }

    private void OnNoRestoreClick()
    {
        Controller.Hide();
        _windows.TryShowPlayWindow(State.ProgressController.LevelToPlay);
    }
}
