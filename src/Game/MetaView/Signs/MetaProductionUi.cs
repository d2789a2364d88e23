/*
 * Opens a panel of goods over a factory or market when it is tapped. OnTapped gives each place its
 * goods through Fill, then ShowAmounts writes the numbers, and Update repeats only that last step
 * while the panel is open. A factory shows inputs, an arrow and one product; a market shows just
 * its stores.
 */
namespace Tillory.Common.Meta;

/// <summary>Tells, after a short tap on a workshop or a market, what it needs, what it makes or sells, and how much of that is there.</summary>
public sealed class MetaProductionUi : MetaObjectPart<BaseRuntimeMetaPlacedObjectState>, ITownTapped, IUpdate
{
    public required Node Root { get; init; }
    public required Label TitleText { get; init; }

    /// <summary>What it needs or sells.</summary>
    public required Node InputStorageRoot { get; init; }

    /// <summary>What a workshop makes.</summary>
    public required Node OutputStorageRoot { get; init; }

    [NotNullOrEmptyCollection] public required List<ResourceSetup> InputStorageSetups { get; init; }
    [NotNullOrEmptyCollection] public required List<ResourceSetup> OutputStorageSetups { get; init; }

    /// <summary>Leads from what a workshop needs to what it makes.</summary>
    public required Node Arrow { get; init; }

    /// <summary>
    /// Requires a finished, road-connected receiver and a build manager that is idle.
    /// </summary>
    private bool CanShow => Town.BuildManager.IsIdle && State is BaseRuntimeMetaReceiverState { IsConnectedToMainRoad: true, IsReady: true };

    /// <summary>
    /// The cast holds only for a market, so State must be one of the two kinds before this is read.
    /// </summary>
    private IReadOnlyDictionary<string, RuntimeMetaProductionInternalStorage> InputStorages => State is RuntimeMetaPlacedFactoryState factory
        ? factory.InputInternalStorages
        : ((RuntimeMetaPlacedMarketState)State).InternalStorages;

    public void OnTapped()
    {
        if (!CanShow || !Town.MetaInputManager.IsShortClick) return;
        TitleText.Text = Town.State.LocaleController.Trans(string.Format(null, MetaController.ItemTypeTextIdTemplate, State.Type));
        Fill(InputStorageSetups, [.. InputStorages.Keys]);
        // A market passes an empty list, which makes Fill hide every output place.
        Fill(OutputStorageSetups, State is RuntimeMetaPlacedFactoryState factory ? [factory.ProducingResourceType] : []);
        InputStorageRoot.Active = InputStorages.Count > 0;
        OutputStorageRoot.Active = State is RuntimeMetaPlacedFactoryState;
        Arrow.Active = InputStorageRoot.Active && OutputStorageRoot.Active;
        // Has to follow Fill, because amounts are looked up by the goods each place was just
        // given. It runs before Root appears, so old numbers are not seen.
        ShowAmounts();
        Root.Active = true;
        EventManager.Fire(new MetaProductionUiShown());
    }

    public void Update()
    {
        // Amounts are read anew each frame instead of through listeners, and a closed panel costs
        // nothing more than this check.
        if (Root.Active) ShowAmounts();
    }

    protected override void Begin()
    {
        Root.Active = false;
        // Other kinds of object have no stores to show, so the component logs the type and
        // destroys itself.
        if (State is BaseRuntimeMetaReceiverState) return;
        Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Unsupported meta object type '{0}'", State.Type);
        Destroy();
    }

    private void ShowAmounts()
    {
        // A place whose goods are not among the stores gets 0.
        foreach (ResourceSetup input in InputStorageSetups) input.Amount = InputStorages.GetValueOrDefault(input.ResourceType)?.ResourceAmount ?? 0;
        // Fill puts the single product in the first place, hence the fixed index.
        if (State is RuntimeMetaPlacedFactoryState factory) OutputStorageSetups[0].Amount = factory.TotalRealOutputResourceAmount;
    }

    /// <summary>Places that are left over are hidden.</summary>
    private void Fill(List<ResourceSetup> places, List<string> resources)
    {
        // With 4 goods and 3 places, the fourth is logged and left out.
        if (resources.Count > places.Count)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Not enough InputStorageSetup for meta object '{0}', need '{1}'", State.Type, resources.Count);
        foreach ((int i, ResourceSetup place) in places.Index())
        {
            string resource = i < resources.Count ? resources[i] : "";
            place.Show(resource, resource.Length > 0 ? Town.MetaResourcesSetup.GetResourceIcon(resource) : null);
        }
    }
}
