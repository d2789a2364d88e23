namespace Tillory.Behaviour.Gameplay;

/// <summary>A cat that has found its peace. It is there when nothing can upset the customers.</summary>
public sealed class FarmZenCat : BaseFarmComponent
{
    public required Node Root { get; init; }

    protected override void InitInternal(Level level) => Root.Active = level.CurLevelInfoProvider.AreVisitorsCalm;
}
