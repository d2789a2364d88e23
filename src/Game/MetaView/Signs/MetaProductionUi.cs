namespace Tillory.Common.Meta;

/// <summary>Tells, after a short tap on a workshop or a market, what it needs, what it makes or sells, and how much of that is there.</summary>
public sealed class MetaProductionUi : MetaObjectPart<BaseRuntimeMetaReceiverState>, ITownTapped, IUpdate
{
    private readonly List<(MetaAmountView View, RuntimeMetaProductionInternalStorage Storage)> _inputs = [];

    public required Node Root { get; init; }
    public required Label TitleText { get; init; }

    /// <summary>What it needs or sells. Those that are too many hide.</summary>
    [NotNullOrEmptyCollection] public required List<MetaAmountView> InputStorageSetups { get; init; }

    /// <summary>What a workshop makes.</summary>
    public required MetaAmountView OutputStorageSetup { get; init; }

    /// <summary>Leads from what a workshop needs to what it makes.</summary>
    public required Node Arrow { get; init; }

    private bool CanShow => Town.BuildManager.IsIdle && State is { IsConnectedToMainRoad: true, IsReady: true };

    public void OnTapped()
    {
        if (!CanShow || !Town.MetaInputManager.IsShortClick) return;
        TitleText.Text = Town.State.LocaleController.Trans(string.Format(null, MetaController.ItemTypeTextIdTemplate, State.Type));
        var factory = State as RuntimeMetaPlacedFactoryState;
        ShowInputs(factory?.InputInternalStorages ?? ((RuntimeMetaPlacedMarketState)State).InternalStorages);
        if (factory != null) OutputStorageSetup.Show(FindIcon(factory.ProducingResourceType), factory.TotalRealOutputResourceAmount);
        else OutputStorageSetup.Node.Active = false;
        Arrow.Active = factory != null && _inputs.Count > 0;
        Root.Active = true;
        EventManager.Fire(new MetaProductionUiShown());
    }

    public void Update()
    {
        if (!Root.Active) return;
        foreach ((MetaAmountView view, RuntimeMetaProductionInternalStorage storage) in _inputs) view.Amount = storage.ResourceAmount;
        if (State is RuntimeMetaPlacedFactoryState factory) OutputStorageSetup.Amount = factory.TotalRealOutputResourceAmount;
    }

    protected override void Begin() => Root.Active = false;

    private void ShowInputs(IReadOnlyDictionary<string, RuntimeMetaProductionInternalStorage> storages)
    {
        if (storages.Count > InputStorageSetups.Count)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Not enough InputStorageSetup for meta object '{0}', need '{1}'", State.Type, storages.Count);
        _inputs.Clear();
        foreach (MetaAmountView view in InputStorageSetups) view.Node.Active = false;
        foreach ((MetaAmountView view, (string resource, RuntimeMetaProductionInternalStorage storage)) in InputStorageSetups.Zip(storages))
        {
            view.Show(FindIcon(resource), storage.ResourceAmount);
            _inputs.Add((view, storage));
        }
    }

    private Sprite? FindIcon(string resource) => Town.MetaResourcesSetup.GetResourceIcon(resource);
}
