namespace Tillory.Common.Meta;

/// <summary>Makes one product at a time.</summary>
/// <param name="inputs">The ingredients, which all lines of a workshop share.</param>
public sealed class RuntimeMetaFactoryProductionLineState(
    IReadOnlyDictionary<string, RuntimeMetaProductionInternalStorage> inputs, MetaInternalStorageState saved, MetaFactoryProductionInfo info)
{
    public EventBus<bool> OnIsProducingChanged { get; } = new();
    public bool IsProducing { get; private set; }

    /// <summary>Seconds that the product in work has taken so far.</summary>
    public float ProductionTimer { get; private set; }

    public float ProductionTime => info.Time.Sec;
    public string ProducingResourceType => info.Produce;
    public IReadOnlyList<MetaFactoryProductionIngredientInfo> IngredientInfos => info.IngredientInfos;

    /// <summary>From 0 to 1.</summary>
    public float ProductionProgress => IsProducing ? Math.Clamp(ProductionTimer / ProductionTime, 0, 1) : 0;

    public RuntimeMetaProductionInternalStorage OutputInternalStorage { get; } = new(saved, info.OutputMaxPerProductionLine);

    public void ProductionTick(float tickTime) => throw new NotImplementedException($"{inputs}");

    public void TryResetProduction() => throw new NotImplementedException();

    public void UpdateProductionInfo(MetaFactoryProductionInfo newInfo) => throw new NotImplementedException();
}
