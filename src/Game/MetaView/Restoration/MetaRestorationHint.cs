namespace Tillory.Common.Meta;

/// <summary>Tells who taps a ruin when its turn comes.</summary>
public sealed class MetaRestorationHint : GameComponent, IMetaObjectPart, ITownTapped
{
    private const string MessageTextLockedTemplateId = "Meta.MetaRestorationHint.MessageLocked";
    private const string MessageTextUnlockedId = "Meta.MetaRestorationHint.MessageUnlocked";

    private PlaceableMetaObject _thing = null!;
    private MetaCommonComponents _town = null!;

    /// <summary>The bubble. It has an <see cref="OpenUntilPress"/>.</summary>
    public required Node Root { get; init; }

    public required LocaleTextDynamic TitleText { get; init; }
    public required LocaleTextDynamic MessageText { get; init; }

    public void Init(PlaceableMetaObject thing, MetaCommonComponents town)
    {
        _thing = thing;
        _town = town;
        Root.Active = false;
    }

    public void OnTapped()
    {
        MetaController meta = _town.MetaController;
        if (!_town.MetaInputManager.IsShortClick || !meta.IsMetaRestorationObjectName(_thing.Id) || meta.IsNextRestorationObject(_thing.Id)) return;
        if (_thing.ObjectState is not { IsConnectedToMainRoad: true }) return;
        if (meta.GetRestorationObjectNextNotShownStepInfo(_thing.Id) is not { } step) return;
        TitleText.SetText(_thing.ObjectState is IMetaProduction production
            ? string.Format(null, MetaController.ItemTypeTextIdTemplate, production.Type)
            : string.Format(null, MetaController.RestorationObjectStepTitleTextIdTemplate, _thing.Id, step.Name));
        if (meta.IsRestorationObjectStepUnlocked(_thing.Id, step)) MessageText.SetText(MessageTextUnlockedId);
        else MessageText.SetTextFormat(MessageTextLockedTemplateId, step.UnlockLevelId?.GlobalIndex ?? 0);
        Root.Active = true;
    }
}
