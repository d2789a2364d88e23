namespace Tillory.Common.Meta;

/// <summary>Makes one product at a time.</summary>
/// <param name="inputs">The ingredients, which all lines of a workshop share.</param>
public sealed class RuntimeMetaFactoryProductionLineState(
    IReadOnlyDictionary<string, RuntimeMetaProductionInternalStorage> inputs, MetaInternalStorageState saved, MetaFactoryProductionInfo info)
{
    private bool _isProducing;

    public EventBus<bool> OnIsProducingChanged { get; } = new();

    public bool IsProducing
    {
        get => _isProducing;
        private set
        {
            if (value == _isProducing) return;
            _isProducing = value;
            OnIsProducingChanged.Fire(value);
        }
    }

    /// <summary>Seconds that the product in work has taken so far.</summary>
    public float ProductionTimer { get; private set; }

    public float ProductionTime => info.Time.Sec;
    public string ProducingResourceType => info.Produce;
    public IReadOnlyList<MetaFactoryProductionIngredientInfo> IngredientInfos => info.IngredientInfos;

    /// <summary>From 0 to 1.</summary>
    public float ProductionProgress => IsProducing ? Math.Clamp(ProductionTimer / ProductionTime, 0, 1) : 0;

    /// <summary>What the configs have replaced since the game was saved is gone: it would bar the way of the new product.</summary>
    public RuntimeMetaProductionInternalStorage OutputInternalStorage { get; } =
        new(saved.ResourceType == info.Produce ? saved : new MetaInternalStorageState(), info.OutputMaxPerProductionLine);

    /// <summary>The time left over from a product counts for the next one, if that can begin at once.</summary>
    public void ProductionTick(float tickTime)
    {
        if (IsProducing)
        {
            ProductionTimer += tickTime;
            if (ProductionTimer < ProductionTime) return;
            Finish();
        }
        if (CanStart()) Start();
        else ProductionTimer = 0;
    }

    /// <summary>Drops what is in work. Its ingredients are lost.</summary>
    public void TryResetProduction()
    {
        if (IsProducing) OutputInternalStorage.UnReserveInput(ProducingResourceType, 1);
        IsProducing = false;
        ProductionTimer = 0;
    }

    public void UpdateProductionInfo(MetaFactoryProductionInfo newInfo)
    {
        if (newInfo == info) return;
        if (newInfo.Produce != info.Produce || newInfo.Time <= TimeDelta.Zero) TryResetProduction();
        if (newInfo.Produce != info.Produce && !OutputInternalStorage.IsEmpty) OutputInternalStorage.Take(info.Produce, OutputInternalStorage.ResourceAmount);
        info = newInfo;
        OutputInternalStorage.UpdateMaxAmount(info.OutputMaxPerProductionLine);
        if (ProductionTimer > ProductionTime) ProductionTimer = ProductionTime + ProductionTimer % ProductionTime;
    }

    private void Finish()
    {
        OutputInternalStorage.UnReserveInput(ProducingResourceType, 1);
        OutputInternalStorage.Put(ProducingResourceType, 1);
        ProductionTimer -= ProductionTime;
        IsProducing = false;
    }

    private bool CanStart()
    {
        if (info.Time <= TimeDelta.Zero || !OutputInternalStorage.CanReserveInput(ProducingResourceType, 1)) return false;
        foreach (MetaFactoryProductionIngredientInfo ingredient in info.IngredientInfos)
            if (!inputs[ingredient.Name].Contains(ingredient.Name, 1)) return false;
        return true;
    }

    private void Start()
    {
        foreach (MetaFactoryProductionIngredientInfo ingredient in info.IngredientInfos) inputs[ingredient.Name].Take(ingredient.Name, 1);
        OutputInternalStorage.ReserveInput(ProducingResourceType, 1);
        IsProducing = true;
    }
}
