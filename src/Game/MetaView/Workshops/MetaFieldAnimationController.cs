/*
 * Joins the rows of a field to its production lines by their position in both lists, and leaves
 * the rest to each row.
 */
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
                "Meta{0}AnimationController: number of production line states ({1}) isn't equal to the number of production line animation controllers ({2})",
                State.Type, lines.Count, ProductionLineAnimationControllers.Count);
        // Zip ends with the shorter list. With 3 rows and 2 lines the third row gets no Init and
        // keeps its template look, after the error above.
        foreach ((MetaFieldLineAnimationController row, RuntimeMetaFactoryProductionLineState line) in ProductionLineAnimationControllers.Zip(lines))
            row.Init(State, line);
    }
}
