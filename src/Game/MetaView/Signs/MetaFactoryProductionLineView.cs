namespace Tillory.Common.Meta;

/// <summary>A clock over a workshop in which one sees nobody work. It fills while something is made.</summary>
public sealed class MetaFactoryProductionLineView : MetaObjectPart<RuntimeMetaPlacedFactoryState>, IUpdate
{
    public required Node UiRoot { get; init; }
    public required Image ProductionTimerImage { get; init; }

    public void Update()
    {
        RuntimeMetaFactoryProductionLineState line = State.ProductionLineStates[0];
        UiRoot.Active = line.IsProducing && State.IsActive && Town.BuildManager.IsIdle;
        ProductionTimerImage.FillAmount = line.ProductionProgress;
    }

    protected override void Begin() => Update();
}
