namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows some things only with a booster, and others only without it.</summary>
public sealed class BoosterStateDependentActivator : BaseFarmComponent
{
    public BoosterType BoosterType { get; init; }
    public List<Node> ObjectsToActivate { get; init; } = [];
    public List<Node> ObjectsToDeactivate { get; init; } = [];

    public override void CheckDescription()
    {
        if (ObjectsToActivate.Count == 0 && ObjectsToDeactivate.Count == 0)
            Log.TraceError(FarmLogTag.Behaviour, this, "ObjectsToActivate and ObjectsToDeactivate is empty");
    }

    protected override void InitInternal(Level level)
    {
        bool isOn = level.CurLevelInfoProvider.HasBooster(BoosterType);
        foreach (Node item in ObjectsToActivate) item.Active = isOn;
        foreach (Node item in ObjectsToDeactivate) item.Active = !isOn;
    }
}
