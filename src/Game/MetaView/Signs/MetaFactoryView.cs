namespace Tillory.Common.Meta;

/// <summary>Shows what goes on in a workshop whose workers nobody sees: how far each of its lines is, and heaps that grow with its stores.</summary>
public sealed class MetaFactoryView : MetaObjectPart<RuntimeMetaPlacedFactoryState>
{
    /// <summary>One for each line. Nothing is seen of those that are too many.</summary>
    public List<MetaFactoryProductionLineView> ProductionLineViews { get; init; } = [];

    /// <summary>From the first heap that appears to the last. They show the first of the goods that the workshop needs.</summary>
    public List<Node> InputStorageMetaViews { get; init; } = [];

    /// <summary>The same for what its first line has made.</summary>
    public List<Node> OutputStorageMetaViews { get; init; } = [];

    protected override void Begin()
    {
        IReadOnlyList<RuntimeMetaFactoryProductionLineState> lines = State.ProductionLineStates;
        if (ProductionLineViews.Count != lines.Count)
            Log.TraceErrorFormat(FarmLogTag.Meta, this,
                "Number of meta factory production line views ('{0}') isn't equal to the number of production line states ('{1}') for factory '{2}'",
                ProductionLineViews.Count, lines.Count, State.Type);
        foreach ((int i, MetaFactoryProductionLineView view) in ProductionLineViews.Index())
        {
            if (i < lines.Count) view.Init(lines[i], State, Town.BuildManager);
            else view.Enabled = view.Node.Active = false;
        }
        if (lines.Count > 0) ShowHeaps(OutputStorageMetaViews, lines[0].OutputInternalStorage);
        if (State.IngredientInfos is [var first, ..]) ShowHeaps(InputStorageMetaViews, State.InputInternalStorages[first.Name]);
    }

    private void ShowHeaps(List<Node> heaps, RuntimeMetaProductionInternalStorage storage)
    {
        Listen(storage.OnValuesChanged, Show);
        Show();

        void Show()
        {
            float full = Math.Clamp((float)storage.ResourceAmount / storage.MaxAmount, 0, 1);
            foreach ((int i, Node heap) in heaps.Index()) heap.Active = i < MathF.Ceiling(full * heaps.Count);
        }
    }
}
