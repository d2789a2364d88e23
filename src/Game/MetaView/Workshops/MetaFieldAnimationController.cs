namespace Tillory.Common.Meta;

/// <summary>A field. Each of its rows grows by itself.</summary>
public sealed class MetaFieldAnimationController : MetaObjectPart<RuntimeMetaPlacedFactoryState>
{
    public required List<MetaFieldLineAnimationController> ProductionLineAnimationControllers { get; init; }

    protected override void Begin()
    {
        IReadOnlyList<RuntimeMetaFactoryProductionLineState> lines = State.ProductionLineStates;
        if (lines.Count != ProductionLineAnimationControllers.Count)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this,
                "MetaFieldAnimationController: number of production line states ({0}) isn't equal to the number of production line animation controllers ({1})",
                lines.Count, ProductionLineAnimationControllers.Count);
        foreach ((MetaFieldLineAnimationController row, RuntimeMetaFactoryProductionLineState line) in ProductionLineAnimationControllers.Zip(lines))
            row.Init(State, line);
    }
}
